using System.Globalization;

namespace Tempolane.Engine;

/// <summary>One method of one component, with what it gets: nothing, a constant from the file, or the control's value.</summary>
internal readonly record struct SceneCall(Component Target, SceneMethod Method, object? Constant, bool PassesValue)
{
    public void Run(object? value)
    {
        // While a file or a copy fills the objects, controls may already report what is set.
        if (!Target.IsAlive() || Target.IsDormant)
        {
            return;
        }

        try
        {
            Method.Call(Target, PassesValue ? Fit(value) : Constant);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"{Target} failed in what a control called", failure);
        }
    }

    public SceneCall Copy() => this with { Target = Target.CopiedTo ?? Target };

    private object? Fit(object? value)
    {
        var wanted = Method.Argument!.Type;
        return value == null || value.GetType() == wanted ? value
            : wanted.IsEnum ? Enum.ToObject(wanted, value)
            : Convert.ChangeType(value, wanted, CultureInfo.InvariantCulture);
    }
}
