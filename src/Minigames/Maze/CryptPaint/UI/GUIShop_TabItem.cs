namespace Mirewold.CryptPaint.UI;

/// <summary>The name of a list in the shop.</summary>
public sealed class GUIShop_TabItem : BaseBehaviour
{
    public required Label m_TabText;
    public Color m_PressedColor;
    public Color m_NormalColor;

    public void Configure(bool hasPressed) => m_TabText.colour = hasPressed ? m_PressedColor : m_NormalColor;
}
