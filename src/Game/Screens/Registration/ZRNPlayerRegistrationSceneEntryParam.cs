namespace Vay;

/// <summary>Chooses which step of the registration is shown.</summary>
public sealed class ZRNPlayerRegistrationSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>Shows the terms and the download step.</summary>
    public bool CheckTOU = true;

    /// <summary>Asks only for the birthday.</summary>
    public bool BirthdaySet;

    /// <summary>The terms were accepted earlier and are skipped.</summary>
    public bool acceptedFlag;

    public Action? OnSceneCloseAction;
}
