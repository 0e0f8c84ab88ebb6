namespace Vay;

/// <summary>Tells what a membership brings; Ok means that the player wants to see it in the store.</summary>
public sealed class PrimeAppealDialog : BaseDialog2Buttons;
