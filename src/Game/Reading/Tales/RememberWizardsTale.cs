/*
 * Carries a crystal's two tale flags into the saved data and back. Restore sets only the fields
 * and calls neither EnableTale nor CompleteWizardsTale, so it repeats no announcement and counts
 * no tale again.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Reading.Tales;

public sealed class WizardsTaleStateData : RememberData
{
    public bool wizardsTaleComplete;
    public bool wizardsTaleActivated;
}

public sealed class RememberWizardsTale : RememberSibling<Crystal, WizardsTaleStateData>
{
    protected override void Save(WizardsTaleStateData data) =>
        (data.wizardsTaleComplete, data.wizardsTaleActivated) =
        (Sibling.isWizardsTaleComplete, Sibling.isWizardsTaleActivated);

    protected override void Restore(WizardsTaleStateData data) =>
        (Sibling.isWizardsTaleComplete, Sibling.isWizardsTaleActivated) =
        (data.wizardsTaleComplete, data.wizardsTaleActivated);
}
