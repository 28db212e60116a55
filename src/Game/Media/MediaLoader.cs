using System.Globalization;

namespace Lumenwise.Game.Media;

/// <summary>
/// Brings pictures, sounds, animations and templates out of the bundle that it names, content/media/FOLDER/NAME, and gives them back when
/// it is hidden. What that bundle lacks comes from the game's own content. A loader that names none takes from the bundle opened last.
/// </summary>
/// <remarks>Start what it gives you on your own component: <c>Start(loader.LoadSprite(info, image))</c>. Then it ends with you.</remarks>
public sealed class MediaLoader : Component
{
    private const string LogFile = "MediaLoaderInfo.csv"; // it tells when which lesson was seen
    private const string OlderLog = "MediaLoaderInfo.before";
    private const int LongestLog = 1_000_000; // bytes: then it becomes the older one

    // From the moment when a loader wakes outside a game until one wakes within it.
    private static readonly PerRun<bool> holdsBack = new();
    private static readonly PerRun<List<MediaLoader>> opened = new(() => []);
    private static readonly PerRun<string?> unwritten = new();

    public string folderName = "";
    public string assetBundleName = "";

    /// <summary>It puts its own files in place as soon as it wakes.</summary>
    public bool loadFromAssetBundle;

    public FileType fileType;
    public string fileName = "";
    public bool isSpriteSheet;
    public string spriteSheetName = "";

    /// <summary>Each file goes to the same place in the list of its kind, and not onto this object.</summary>
    public bool hasMultiple;

    public List<MultipleFileInfo> multipleFileInfo = [];
    public List<Picture> spriteRendererList = [];
    public List<Image> imageList = [];
    public List<Source> audioSourceList = [];

    private Bundle? own;
    private string? ownPath;

    // Opened when first asked for: by then whoever wakes together with the loader has told it the names.
    private Bundle Files
    {
        get
        {
            var path = Enabled && Object.IsActive && folderName.Length > 0 && assetBundleName.Length > 0 ? $"media/{folderName}/{assetBundleName}" : null;
            if (path != ownPath)
            {
                Close();
                if (path is not null)
                {
                    (own, ownPath) = (Open(Run.Content, path), path);
                    opened.Value.Add(this);
                }
            }

            return own ?? opened.Value.LastOrDefault()?.own ?? Run.Content;
        }
    }

    /// <summary>The files of one lesson, for instance: "media/SpellLearning/The/spelllearning_the".</summary>
    internal static Bundle Open(Bundle content, string path) => content.Open(file => content.Read($"{path}/{file}"));

    /// <summary>Pictures that these files lack. The game would only leave their place clear: so the content check asks.</summary>
    internal static IEnumerable<string> FindMissing(Bundle files, IEnumerable<SpriteLoaderInfo> pictures) =>
        from picture in pictures
        where picture.ArtName.Length > 0 && files.Find<Art>(picture.ArtName) is null
        select $"there is no picture \"{picture.ArtName}\"";

    /// <summary>Shows or hides a picture.</summary>
    public static void FadeImage(bool value, Drawn image) => image.colour = value ? Color.White.Fade(0) : Color.White;

    public static void DestroyChild(GameObject parent)
    {
        foreach (var child in parent.Children)
            child.Destroy();
    }

    /// <summary>Puts its own files in place again, after its names have changed.</summary>
    [Callable]
    public void CheckAndLoadAssetBundle()
    {
        if (!Run.Story.IsGameInProgress)
            return;

        holdsBack.Value = false;
        if (!loadFromAssetBundle)
            return;

        for (var i = 0; i < (hasMultiple ? multipleFileInfo.Count : 1); i++)
            LoadOwn(i);
    }

    /// <summary>The picture stays clear if there is none of that name.</summary>
    /// <param name="image">An <see cref="Image"/> or a <see cref="Picture"/>.</param>
    public IEnumerator<Wait> LoadSprite(SpriteLoaderInfo spriteLoaderInfo, Drawn? image)
    {
        if (image is not null)
            FadeImage(true, image);
        while (holdsBack.Value)
            yield return Wait.Frame;

        if (image is null || spriteLoaderInfo.ArtName.Length == 0)
        {
            Run.Log.Write($"No sprite to load - {spriteLoaderInfo.spriteName}");
            yield break;
        }

        if (Files.Find<Art>(spriteLoaderInfo.ArtName) is not { } art)
            yield break;

        if (image is Image onCanvas)
            onCanvas.art = art;
        else if (image is Picture inWorld)
            inWorld.art = art;
        FadeImage(false, image);
        AddToCSVFile(spriteLoaderInfo.spriteName, image.GetType().Name);
    }

    /// <summary>The source holds the clip then, but doesn't play it.</summary>
    public IEnumerator<Wait> LoadAudioClip(string audioClipName, Source? audioSource)
    {
        while (holdsBack.Value)
            yield return Wait.Frame;

        if (audioClipName.Length == 0)
            Run.Log.Write($"Audioclip can't be loaded - {audioClipName}");
        else if (audioSource is not null && Files.Find<Clip>(audioClipName) is { } clip)
        {
            audioSource.clip = clip;
            AddToCSVFile(audioClipName, "AudioClip");
        }
    }

    public IEnumerator<Wait> LoadAnimator(string animatorName, Animator animator)
    {
        while (holdsBack.Value)
            yield return Wait.Frame;

        Run.Log.Write($"Animation loaded - {animatorName}");
        if (animatorName.Length == 0)
            Run.Log.Write($"Animator can't be loaded - {animatorName}");
        else if (Files.Find<AnimationSet>(animatorName) is { } set)
        {
            animator.Use(set);
            AddToCSVFile(animatorName, "Animator");
        }
    }

    /// <summary>Hangs a copy of the template on the parent, in place of all that hangs there.</summary>
    public IEnumerator<Wait> LoadPrefab(string prefabName, GameObject? parent)
    {
        while (holdsBack.Value)
            yield return Wait.Frame;

        if (prefabName.Length == 0)
            Run.Log.Write("Prefab can't be loaded.");
        if (parent is null)
            yield break;

        DestroyChild(parent);
        if (prefabName.Length == 0 || Files.Template(prefabName) is not { } template)
            yield break;

        template.Copy(parent);
        AddToCSVFile(prefabName, "Prefab");
    }

    /// <summary>Nobody shall know any more what was seen here.</summary>
    internal static void DeleteLog()
    {
        unwritten.Value = null;
        foreach (var log in (string[])[LogFile, OlderLog])
            Disk.Delete(Path.Combine(Run.Current.DataFolder, log));
    }

    protected override void OnEnabled()
    {
        holdsBack.Value = true;
        CheckAndLoadAssetBundle();
    }

    protected override void OnDisabled() => Close();

    private void Close()
    {
        own?.Free();
        (own, ownPath) = (null, null);
        opened.Value.Remove(this);
    }

    private void LoadOwn(int i)
    {
        var several = hasMultiple ? multipleFileInfo[i] : null;
        var picture = several is null
            ? new SpriteLoaderInfo { isSpriteSheet = isSpriteSheet, spriteSheetName = spriteSheetName, spriteName = fileName }
            : new SpriteLoaderInfo { isSpriteSheet = several.isSpriteSheet, spriteSheetName = several.spriteSheetName, spriteName = several.fileName };
        switch (fileType)
        {
            case FileType.Sprite:
                Start(LoadSprite(picture, hasMultiple ? spriteRendererList[i] : Object.Get<Picture>()));
                break;

            case FileType.Image:
                Start(LoadSprite(picture, hasMultiple ? imageList[i] : Object.Get<Image>()));
                break;

            case FileType.AudioClip:
                Start(LoadAudioClip(fileName, hasMultiple ? audioSourceList[i] : Object.Get<Source>()));
                break;

            case FileType.Animator when Object.Get<Animator>() is { } animator:
                Start(LoadAnimator(fileName, animator));
                break;
        }
    }

    // What was loaded, for the makers. A full disk is no reason to stop, and another program that reads it none to wait: then it comes with the next.
    private void AddToCSVFile(string name, string kind)
    {
        if (Run.DataFolder.Length == 0)
            return;

        var lines = $"{unwritten.Value}{name},\t{assetBundleName},\t{folderName},\t{kind},\t{Run.Clock.Now.ToString(CultureInfo.InvariantCulture)}\n";
        unwritten.Value = null;
        try
        {
            var path = Path.Combine(Run.DataFolder, LogFile);
            if (new FileInfo(path) is { Exists: true, Length: > LongestLog })
                File.Move(path, Path.Combine(Run.DataFolder, OlderLog), overwrite: true);
            if (new FileInfo(path) is not { Exists: true, Length: > 0 })
                File.WriteAllText(path, "FileName\tAssetBundleName\tFolderName\tFileType\tDateTime\n");
            File.AppendAllText(path, lines);
        }
        catch (IOException e) when (HeldFiles.IsHeld(e))
        {
            unwritten.Value = lines;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Run.Log.Write($"Something wrong ! {e.Message}", LogType.Error);
        }
    }
}
