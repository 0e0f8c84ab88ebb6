namespace Vay;

/// <summary>Asks the store to ask the player for a review.</summary>
public static class StoreReviewManager
{
    public static Task RequestAsync(CancellationToken token = default) => OutsideServices.Current.RequestReviewAsync(token);
}
