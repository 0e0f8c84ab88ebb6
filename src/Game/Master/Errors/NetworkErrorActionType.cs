namespace Vay;

/// <summary>What follows when the player closes the dialog of a network error.</summary>
public enum NetworkErrorActionType
{
    None,
    Retry,
    ReLogin,
    DeleteAccount,
    AppVerup,
}
