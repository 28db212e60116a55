/*
 * Gives names to the numbered variables of a run, so that code can write Run.Story.SpellIndex
 * where content uses a number. Each property hands its number to a typed getter or to Set on
 * run.Variables; a Story holds no values of its own. StoryAccess adds the Story property to Run
 * and makes the object when it is first asked for. Both accessors of a property must name the same
 * number, and a changed number would cut the property off from what is already saved.
 */
namespace Lumenwise.Game;

/// <summary>What the story remembers, by name. Content and old saves know each by its number: it is never given to another one.</summary>
public sealed class Story(Run run)
{
    /// <summary>
    /// Asks the run for its list at each access instead of keeping it, so the properties still work
    /// on the right one if the run gets another list.
    /// </summary>
    private List<Variable> list => run.Variables;

    public int Energy { get => list.GetInt(0); set => list.Set(0, value); }
    /// <summary>
    /// RunBeginSpellInteraction sets it before it plays the lesson's list. It is the place of the
    /// word in Spells, counted from 0: To gives 4. A word put in before To would make a saved 4
    /// mean another one.
    /// </summary>
    public int SpellIndex { get => list.GetInt(1); set => list.Set(1, value); }
    public bool IsAsleep { get => list.GetBool(2); set => list.Set(2, value); }
    public bool IsContainerOpen { get => list.GetBool(3); set => list.Set(3, value); }
    public int WizardsTaleIndex { get => list.GetInt(4); set => list.Set(4, value); }
    /// <summary>
    /// The numbers have gaps: 5, 15, 29, 54, 60, 61 and 64 have no property here. Don't close them.
    /// With this one moved from 6 to 5, a value saved under 6 would no longer be found.
    /// </summary>
    public bool IsSpellInProgress { get => list.GetBool(6); set => list.Set(6, value); }
    /// <summary>While it is true, taps and pinches on the world are ignored.</summary>
    public bool IsInputSuppressed { get => list.GetBool(7); set => list.Set(7, value); }
    public string PlayerName { get => list.GetText(8); set => list.Set(8, value); }
    public int WizardsTaleDataIndex { get => list.GetInt(9); set => list.Set(9, value); }
    /// <summary>
    /// GetDecimal has nothing to do with C#'s decimal type, which wouldn't turn into a double
    /// without a cast.
    /// </summary>
    public double HeatMeterStart { get => list.GetDecimal(10); set => list.Set(10, value); }
    public double PowerMeterStart { get => list.GetDecimal(11); set => list.Set(11, value); }
    public int CurrentGoal { get => list.GetInt(12); set => list.Set(12, value); }
    public bool IsTaleInProgress { get => list.GetBool(13); set => list.Set(13, value); }
    public int StoryCardId { get => list.GetInt(14); set => list.Set(14, value); }
    public int ProfileSlot { get => list.GetInt(16); set => list.Set(16, value); }
    public bool IsProfileSwitched { get => list.GetBool(17); set => list.Set(17, value); }
    /// <summary>Whose game it is. A saved game holds it, unlike <see cref="ProfileName"/>.</summary>
    public string CreatedProfile { get => list.GetText(18); set => list.Set(18, value); }
    public bool IsGameInProgress { get => list.GetBool(19); set => list.Set(19, value); }
    public string ProfileName { get => list.GetText(20); set => list.Set(20, value); }
    public string SceneAfterFeedback { get => list.GetText(21); set => list.Set(21, value); }
    /// <summary>
    /// Stored apart from ItemInHand: setting one leaves the other as it was.
    /// </summary>
    public bool IsItemInHand { get => list.GetBool(22); set => list.Set(22, value); }
    public int ItemInHand { get => list.GetInt(23); set => list.Set(23, value); }
    public int CompletedIntroductions { get => list.GetInt(24); set => list.Set(24, value); }
    public int SingleSpellCasterIndex { get => list.GetInt(25); set => list.Set(25, value); }
    public int MultipleSpellCasterIndex { get => list.GetInt(26); set => list.Set(26, value); }
    public int SpellCasterPartIndex { get => list.GetInt(27); set => list.Set(27, value); }
    public bool IsSpellCasterSingle { get => list.GetBool(28); set => list.Set(28, value); }
    public bool IsCardOpen { get => list.GetBool(30); set => list.Set(30, value); }
    public int CardKind { get => list.GetInt(31); set => list.Set(31, value); }
    public int CardIndex { get => list.GetInt(32); set => list.Set(32, value); }
    public int LockType { get => list.GetInt(33); set => list.Set(33, value); }
    public int LockIndex { get => list.GetInt(34); set => list.Set(34, value); }
    public int SpellArcadeIndex { get => list.GetInt(35); set => list.Set(35, value); }
    public int CurrentAdventure { get => list.GetInt(36); set => list.Set(36, value); }
    public bool HeatMeterOn { get => list.GetBool(37); set => list.Set(37, value); }
    public bool SecondHeatFlag { get => list.GetBool(38); set => list.Set(38, value); }
    public bool IsInPortraitGame { get => list.GetBool(39); set => list.Set(39, value); }
    public string EmailAddress { get => list.GetText(40); set => list.Set(40, value); }
    public bool CanSendEmail { get => list.GetBool(41); set => list.Set(41, value); }
    public string Grade { get => list.GetText(42); set => list.Set(42, value); }
    public bool IsPlayerHidden { get => list.GetBool(43); set => list.Set(43, value); }
    public int ComplexChatIndex { get => list.GetInt(44); set => list.Set(44, value); }
    public bool PowerMeterOn { get => list.GetBool(45); set => list.Set(45, value); }
    public int SpeakerEmote { get => list.GetInt(46); set => list.Set(46, value); }
    /// <summary>
    /// A number, unlike the other properties that begin with Is. C# takes no int as a condition, so
    /// callers have to compare it.
    /// </summary>
    public int IsSpeakerPlayer { get => list.GetInt(47); set => list.Set(47, value); }
    public int FlippedPuzzleIndex { get => list.GetInt(48); set => list.Set(48, value); }
    public int LoadingScreenScene { get => list.GetInt(49); set => list.Set(49, value); }
    public int LoadingScreenCharacter { get => list.GetInt(50); set => list.Set(50, value); }
    public int ForageIndex { get => list.GetInt(51); set => list.Set(51, value); }
    public string MinigameScene { get => list.GetText(52); set => list.Set(52, value); }
    public string TextToRead { get => list.GetText(53); set => list.Set(53, value); }
    public bool IsReadingTaught { get => list.GetBool(55); set => list.Set(55, value); }
    /// <summary>
    /// SuperCharge sets it together with the manager's CurrentSuperChargeInfoIndex.
    /// SuperChargeUIManager reads only the manager's, so a change here alone doesn't change which
    /// place is asked about.
    /// </summary>
    public int SuperChargeIndex { get => list.GetInt(56); set => list.Set(56, value); }
    /// <summary>1: a tale with a quiz, 2: one with things that belong together.</summary>
    public int TaleVariation { get => list.GetInt(57); set => list.Set(57, value); }
    public int TaleScreenIndex { get => list.GetInt(58); set => list.Set(58, value); }
    public int TaskList { get => list.GetInt(59); set => list.Set(59, value); }
    public string PerceivedLevel { get => list.GetText(62); set => list.Set(62, value); }
    /// <summary>The child is to be told what sun cells are for.</summary>
    public bool IsSolCellTutorialDue { get => list.GetBool(63); set => list.Set(63, value); }
    public bool IsIdleNoticeOff { get => list.GetBool(65); set => list.Set(65, value); }
    public bool IsEmailConfirmed { get => list.GetBool(66); set => list.Set(66, value); }
    public bool ProfileDataExists { get => list.GetBool(67); set => list.Set(67, value); }
    /// <summary>
    /// Another variable than ProfileSlot, which has number 16.
    /// </summary>
    public int SaveSlot { get => list.GetInt(68); set => list.Set(68, value); }
    public bool IsLoginCompleted { get => list.GetBool(69); set => list.Set(69, value); }
    /// <summary>The mark of the last reward that was handed out in this game: whatever of it is saved has the reward, too.</summary>
    public string LastReward { get => list.GetText(70); set => list.Set(70, value); }
}

public static class StoryAccess
{
    /// <summary>
    /// Static, but it holds one entry for each run, so two runs don't share a Story. An entry is
    /// null until its run is first asked.
    /// </summary>
    private static readonly PerRun<Story?> story = new();

    extension(Run run)
    {
        // Of has to return a reference, or the new Story couldn't be stored by the assignment.
        // Later calls for the same run find it there and make no second one.
        public Story Story => story.Of(run) ??= new Story(run);
    }
}
