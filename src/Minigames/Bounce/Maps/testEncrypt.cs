namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>For makers: enciphers one map with a pass phrase of its own, and opens it again.</summary>
public sealed class testEncrypt : Component
{
    /// <summary>A file in the bundle.</summary>
    [FileName] public string textInput = "";

    public string passPhrase = "there and back";

    public string code { get; private set; } = "";
    public string output { get; private set; } = "";

    [Callable]
    public new void Run()
    {
        code = LevelDataAssetManager.Instance.Write(textInput, passPhrase);
        base.Run.Log.Write(code);
        output = StringCipher.Decrypt(code, passPhrase);
        base.Run.Log.Write(output);
    }
}
