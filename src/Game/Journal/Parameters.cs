/*
 * Carries one step as plain public fields, with no logic of its own. What nobody fills in keeps
 * its empty text or zero, so a text is null only if someone assigns null.
 */
namespace Lumenwise.Game.Journal;

/// <summary>One user step as the event log keeps it. Names and order stay.</summary>
public sealed class Parameters
{
    public string deviceID = "";
    public string profile = "";
    /// <summary>
    /// A number and not text, so a level left unset reads the same as 0.
    /// </summary>
    public int energyLevel;
    public string currentGrade = "";
    public string perceivedLevel = "";
    public string sceneName = "";
    public string activityName = "";
    public string activityID = "";
    public string currentState = "";
    public string spellsUsed = "";
    public string greenwichMeridianTime = "";
    public string platform = "";
    public string GMTDate = "";
    public string GMTTime = "";
    public string CurrentDate = "";
    public string CurrentTime = "";
    public string emailID = "";
    public string delegateEmailID = "";
    public string canSendEmail = "";
    public string eventDetails = "";
    public string eventType = "";
    public string buildNumber = "";

    /// <summary>Always 0.</summary>
    public long utcCreatedUnix;
}
