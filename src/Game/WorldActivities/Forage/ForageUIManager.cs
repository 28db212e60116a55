/*
 * Fills three rows of cells for the heap that Run.Story.ForageIndex names, from a record shared
 * with Forage, and writes each find back into it. Enabling leads to Initialise, which checks the
 * record or generates it before drawing from it. A tap on a hidden thing goes through the handler
 * set in Hide to Find, which moves it from the hidden lists to the collected one. The last find
 * begins the place's rest and ends in CompleteOnce, reached from the tween or from
 * SaveSystem.Ending, whichever comes first.
 */
using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>The screen of a heap of leaves: things peep out between twigs and stones. The story has written before which heap it is.</summary>
public sealed class ForageUIManager : Component
{
    private const double PulseTime = 0.5;
    private const float PulseScale = 0.8f;
    private const double FoundTime = 0.5;
    private const float FoundScale = 1.3f;

    private static readonly PerRun<List<ForageUIBackupData>> forageUIBackupData = new(() => []);

    public required Button closeButton;
    public required ScrollView scrollRect;
    public required GameObject topDebrisPanel;
    public required GameObject rewardPanel;
    public required GameObject bottomDebrisPanel;
    public required GameObject collectedRewardsPanel;
    public required GameObject debrisPrefab;
    public required GameObject rewardPrefab;
    public required GameObject collectedRewardPrefab;
    public required Source audioSource;
    public required HelpingHand hand;

    /// <summary>Closes the screen.</summary>
    public required ActionList exitActionList;

    /// <summary>
    /// A place's number is its position here, in the stored records and in
    /// Forage.forageUIDataIndex, so reordering would hand old records to other heaps.
    /// </summary>
    public List<ForageUIData> forageUIData = [];

    /// <summary>One for each place, in their order.</summary>
    public static ref List<ForageUIBackupData> ForageUIBackupData => ref forageUIBackupData.Value;

    public int ForageUIDataIndex => Run.Story.ForageIndex;

    private ForageUIData Data => forageUIData[ForageUIDataIndex];
    private ForageUIBackupData Record => RecordOf(ForageUIDataIndex);

    /// <summary>What is remembered of a place; it begins when somebody asks. The screen need not be there for it.</summary>
    internal static ForageUIBackupData RecordOf(int place)
    {
        // Grows up to the number asked for: with 1 record, place 3 adds three and returns the
        // last. The number must not be negative.
        while (ForageUIBackupData.Count <= place)
            ForageUIBackupData.Add(new ForageUIBackupData());
        return ForageUIBackupData[place];
    }

    public void OnCloseButtonPressed()
    {
        ShowFinds();
        exitActionList.Play();
    }

    protected override void OnEnabled()
    {
        (closeButton.Clicked, closeButton.isInteractive) = (OnCloseButtonPressed, true);
        // Should Ending come while the last find still grows, the completion runs then, and the
        // tween's later call does nothing.
        SaveSystem.Instance.Ending += CompleteOnce;
        // While input is suppressed nothing is drawn or generated; that waits for a later
        // enabling.
        if (!Run.Story.IsInputSuppressed)
            Initialise();
    }

    protected override void OnDisabled()
    {
        (closeButton.Clicked, scrollRect.Scrolled) = (null, null);
        Run.Newest<SaveSystem>()?.Ending -= CompleteOnce;
        foreach (var row in new[] { topDebrisPanel, rewardPanel, bottomDebrisPanel, collectedRewardsPanel })
            row.Clear();
    }

    private void Initialise()
    {
        // Must come before the check: it clears isAllObjectGenerated when a stored kind no longer
        // exists, and so all is hidden anew. After a finished search the flag stays set over empty
        // lists, so the heap opens empty until Forage ends the rest.
        Record.Fit(Data);
        if (!Record.isAllObjectGenerated)
            Record.Generate(Data, Run.Random);
        // Counts what is still hidden: 5 generated and 2 found gives 3 on reopening.
        Record.totalRewardCount = Record.rewardIndexList.Count;

        foreach (var place in forageUIData)
            place.ground.ForEach(part => part.Shown = place == Data);
        collectedRewardsPanel.Clear();
        foreach (var find in Record.collectedRewardSpriteIndexList)
            AddToStrip(Data.rewardObjectInfo[find].sprite);
        ShowDebris(topDebrisPanel, Record.topDebrisIndexList, Record.topDebrisSpriteIndexList);
        ShowDebris(bottomDebrisPanel, Record.bottomDebrisIndexList, Record.bottomDebrisSpriteIndexList);
        rewardPanel.Fill(rewardPrefab, Enumerable.Range(0, Data.totalColumn), (cell, column) =>
        {
            // The two lists are paired by position. With columns [4, 1] and kinds [2, 0], column 1
            // is number 1 and shows kind 0; column 3 gives -1 and can't be tapped.
            if (Record.rewardIndexList.IndexOf(column) is >= 0 and var number)
                Hide(cell, column, Record.rewardSpriteIndexList[number]);
            else
                cell.Get<Button>()!.isInteractive = false;
        });

        scrollRect.Position = Vector2.Zero;
        // Set after the position, so that going back to the start doesn't sound.
        scrollRect.Scrolled = () => Play(Data.dragAudioClip);
        hand.Watch(() => rewardPanel.FindAll<Button>().Find(cell => cell.isInteractive) is { } hidden ? (hidden.Object, null) : null, atOnce: ForageUIDataIndex == 0);
        Play(Data.openingAudioClip);
    }

    private void ShowDebris(GameObject row, List<int> columns, List<int> sprites) =>
        row.Fill(debrisPrefab, Enumerable.Range(0, Data.totalColumn), (cell, column) =>
        {
            var button = cell.Get<Button>()!;
            var number = columns.IndexOf(column);
            button.isInteractive = number >= 0;
            if (number < 0)
                return;

            var debris = Data.debrisObjectInfo[sprites[number]];
            cell.FindAll<Image>()[^1].art = debris.sprite;
            cell.Scale = new Vector3(debris.isFlipX ? -1 : 1, 1, 1);
            button.Clicked = () => Rustle(cell);
        });

    // Only leaves. But they rustle.
    private void Rustle(GameObject debris)
    {
        // A tap during a shake finishes that one first, so the next doesn't start from a
        // half-turned cell.
        debris.CompleteTweens();
        debris.ShakeTurn(8, PulseTime, swings: 4);
        debris.Burst("effect/rustle");
        Play(Data.dragAudioClip);
    }

    /// <summary>A dark shape that breathes.</summary>
    private void Hide(GameObject cell, int column, int sprite)
    {
        var (button, picture) = (cell.Get<Button>()!, cell.FindAll<HiddenPicture>()[0]);
        (picture.art, picture.isHidden) = (Data.rewardObjectInfo[sprite].sprite, true);
        cell.TweenScale(new Vector3(PulseScale, PulseScale, 1), PulseTime).Eased(Ease.InOutSine).Yoyo();
        button.Clicked = () =>
        {
            (button.isInteractive, button.Clicked, picture.isHidden) = (false, null, false);
            Find(cell, column, sprite);
        };
    }

    private void Find(GameObject cell, int column, int sprite)
    {
        // Looked up by column at the tap, since numbers shift: once 4 is taken from [4, 1, 6],
        // column 1 moves from number 1 to 0.
        var number = Record.rewardIndexList.IndexOf(column);
        if (number < 0)
            return; // an older game was loaded meanwhile

        Record.rewardIndexList.RemoveAt(number);
        Record.rewardSpriteIndexList.RemoveAt(number);
        Record.collectedRewardSpriteIndexList.Add(sprite);
        AddToStrip(Data.rewardObjectInfo[sprite].sprite);
        // Has to precede Rest, which sets it to true for the last find.
        Record.isAllRewardsCollected = false;
        var isLast = Record.rewardIndexList.Count == 0;
        if (isLast)
        {
            Record.Rest(Run.Clock.UtcNow);
            ShowFinds();
            closeButton.isInteractive = false; // it closes by itself, and counts
        }

        Play(Data.rewardPickUpAudioClip);
        cell.Burst("effect/stars");
        // Ends the breathing begun in Hide, which would work against the growing on the same
        // scale.
        cell.StopTweens();
        cell.TweenScale(new Vector3(FoundScale, FoundScale, 1), FoundTime).Eased(Ease.OutBack).Then(() =>
        {
            cell.FindAll<HiddenPicture>()[0].art = null;
            if (isLast)
                CompleteOnce();
        });
    }

    // The window may be closed while the last find shines.
    private void CompleteOnce()
    {
        // The button serves as the flag: only Find turns it off, at the last find, so an
        // interactive one means that no completion is due.
        if (closeButton.isInteractive)
            return;

        closeButton.isInteractive = true;
        Data.actionListOnComplete?.Play();
    }

    private void AddToStrip(Art sprite) => collectedRewardPrefab.Copy(collectedRewardsPanel).Get<Image>()!.art = sprite;

    private void ShowFinds()
    {
        // A place with another number ignores the call.
        foreach (var place in Run.Scenes.Current.FindAll<Forage>())
            place.GenerateCollectedRewards(ForageUIDataIndex);
    }

    private void Play(Clip? clip)
    {
        // Scrolling can ask for the same clip again and again; it plays on instead of starting
        // over. A different clip is played at once.
        if (clip is not null && !(audioSource.IsPlaying && audioSource.clip == clip))
            audioSource.Play(clip);
    }
}
