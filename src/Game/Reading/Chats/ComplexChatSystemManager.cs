using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Chats;

/// <summary>A chat with a friend: pages that are read, and in which the child puts words.</summary>
public sealed class ComplexChatSystemManager : Component
{
    private const string Activity = nameof(MetricsActivities.ComplexChat);
    private const int MostRepeats = 15;

    private static readonly PerRun<Action<int>?> onChatRead = new();

    public ActionList? turnOnInGameUIElements;
    public ActionList? turnOffInGameUIElements;

    /// <summary>Closes the chat.</summary>
    public required ActionList complexChatSystemUIActionList;

    public required GameObject chatPanel;
    public required GameObject pages;

    /// <summary>Dims the place behind the pages, but for a tunnel: there the child sees what its words do.</summary>
    public required GameObject shade;

    /// <summary>The quiet way out.</summary>
    public required Button wayOut;

    private ChatSystemInfo chat = null!;
    private int chatSystemIndex;
    private string?[][] allAnswersList = [];
    private MetricsInfo? attempt;
    private TestObjectProperties? test;

    /// <summary>A chat was read to its end: told which.</summary>
    public static ref Action<int>? OnChatRead => ref onChatRead.Value;

    /// <summary>The page that is open.</summary>
    public int PanelIndex { get; private set; }

    internal PanelInfo Page => chat.panelInfo[PanelIndex];

    /// <summary>The page was right before: it is only read then.</summary>
    internal bool IsAlreadyAnswered => allAnswersList[PanelIndex].Length > 0;

    internal string?[] Answers => allAnswersList[PanelIndex];

    /// <summary>Only in a tunnel there is somebody who walks.</summary>
    internal TunnelManager? Tunnel => IsInTunnel ? Run.Newest<TunnelManager>() : null;

    internal bool IsInTunnel => chat.chatType == ChatType.tunnel;

    private bool IsAsking => attempt is not null && Page.HasBlanks && !IsAlreadyAnswered;

    internal static void Count(string text) => Metrics.CountWords(text, Activity);

    /// <summary>The child means that the page is right.</summary>
    internal void CountTry()
    {
        Metrics.Instance.EndTime = Metrics.Instance.Now;
        if (test is not null)
            test.numberOfRepeats++;
    }

    internal void NoteHeard() => test?.IsHeard = true;

    /// <summary>All blanks are right.</summary>
    internal void Complete(string?[] answers)
    {
        if (IsAlreadyAnswered)
            return;

        allAnswersList[PanelIndex] = answers;
        wayOut.Object.Shown = PanelIndex + 1 < chat.panelInfo.Count; // after the last one it ends by itself
        if (attempt is not null && test is not null)
            Measure(attempt, test);
        test = null;
    }

    /// <summary>To the next page, or to the end.</summary>
    internal void MoveOn()
    {
        if (PanelIndex + 1 < chat.panelInfo.Count)
        {
            Open(PanelIndex + 1);
            return;
        }

        if (attempt is not null)
            Metrics.Instance.FindAverageOfTestObjectProperties(1, skipAverage: false);
        attempt = null;
        OnChatRead?.Invoke(chatSystemIndex);
        turnOnInGameUIElements?.Play();
        chat.actionListOnComplete?.Play();
        complexChatSystemUIActionList.Play();
    }

    internal void MoveBack()
    {
        if (IsAsking)
            Metrics.Instance.Interrupt(); // looking back isn't measured, but the page keeps its test
        OpenPage(PanelIndex - 1);
    }

    protected override void OnEnabled()
    {
        // Read when the first friend wants to chat: the game shall not start later for it.
        chatSystemIndex = Run.Story.ComplexChatIndex;
        chat = Run.Content.Find<ComplexChats>("complex-chats")!.chatSystemInfo[chatSystemIndex];
        allAnswersList = [.. chat.panelInfo.Select(_ => Array.Empty<string?>())];
        shade.Get<Shade>()!.Enabled = !IsInTunnel;
        turnOffInGameUIElements?.Play();
        wayOut.Clicked = complexChatSystemUIActionList.Play;
        wayOut.Object.Shown = true;
        SaveSystem.Instance.Ending += EndAtOnce;
        if (chat.panelInfo.Exists(page => page.HasBlanks))
        {
            var metrics = Metrics.Instance;
            metrics.InitMetricsInfo();
            Metrics.ChatAverageMastery = new MasteryWithSpellInfo();
            attempt = metrics.Current;
            (attempt.activityName, attempt.activityID, attempt.sceneName) = (Activity, $"{Activity}{chatSystemIndex + 1}", Run.Scenes.Current.Name);
        }

        Open(0);
    }

    // However far it was: the next chat begins with its first page.
    protected override void OnDisabled()
    {
        wayOut.Clicked = null;
        Run.Newest<SaveSystem>()?.Ending -= EndAtOnce;
        pages.Clear();
        TextToSpeechManager.Instance.Hush();
        Tunnel?.Rest();
        if (attempt is not null)
            Metrics.Instance.GiveUp(attempt);
        (attempt, test) = (null, null);
    }

    // The window is closed while the friend is glad of the last word.
    private void EndAtOnce()
    {
        if (!wayOut.Object.Shown)
            MoveOn();
    }

    private void Open(int index)
    {
        OpenPage(index);
        if (!IsAsking)
            return;

        if (test is null)
            attempt!.testObjProps.Add(test = new TestObjectProperties());
        Metrics.Instance.StartTime = Metrics.Instance.Now;
    }

    private void OpenPage(int index)
    {
        PanelIndex = index;
        TextToSpeechManager.Instance.Hush();
        pages.Clear();
        chatPanel.Copy(pages);
        if (Page.audioClip is { } clip)
            Object.Get<Source>()!.Play(clip);
    }

    private void Measure(MetricsInfo attempt, TestObjectProperties test)
    {
        test.numberOfRepeats = Math.Min(test.numberOfRepeats, MostRepeats);
        test.Rate(Util.SpeedOfResponse());
        var mastery = new MasteryWithSpellInfo { mastery = Util.CalculateMasteryForParentReport(attempt.testObjProps.IndexOf(test)) };
        if (Page.spellChat)
        {
            test.testName = "";
            foreach (var spell in Page.spell)
            {
                test.testName += $"{spell} ";
                mastery.spell = $"{spell}";
                Tell($"{EventComplexChat.CorrectAnswer}{PanelIndex}", $"{spell}");
            }
        }
        else
            Tell($"{EventComplexChat.CorrectAnswer}{PanelIndex}");

        Metrics.ChatAverageMastery.mastery = attempt.masteryWithSpellInfo.mastery = mastery.mastery;
        attempt.masteryWithSpellInfoList.Add(mastery);
        Tell($"{EventComplexChat.Page}{PanelIndex}");
    }

    private static void Tell(string state, string spell = "None") => Chronicle.Tell(Activity, $"Event{Activity}", state, spell);
}
