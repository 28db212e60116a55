namespace ScreenMgr;

/// <summary>Is there at once, and gone at once.</summary>
public sealed class SimpleTweenScreen : BaseScreen;
