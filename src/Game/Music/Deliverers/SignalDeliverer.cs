/*
 * Stores callbacks that code registers by index and runs them when the matching Call method is
 * called. Each kind of signal has its own array, so one index can hold a separate callback for
 * each kind. The setters count from 0 but the Call methods from 1: a callback set at index 2 runs
 * through the method that ends in _3. A call on an empty slot does nothing.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets a timeline's signals reach code: three callbacks of each kind.</summary>
public sealed class SignalDeliverer : Component
{
    private const int Slots = 3;
    private readonly Action?[] _commonSignal = new Action?[Slots];
    private readonly Action<bool>?[] _boolSignal = new Action<bool>?[Slots];
    private readonly Action<int>?[] _intSignal = new Action<int>?[Slots];
    private readonly Action<float>?[] _floatSignal = new Action<float>?[Slots];

    public void SetCommonSignal(int index, Action? callback) => Set(_commonSignal, index, callback);

    public void SetBoolSignal(int index, Action<bool>? callback) => Set(_boolSignal, index, callback);

    public void SetIntSignal(int index, Action<int>? callback) => Set(_intSignal, index, callback);

    public void SetFloatSignal(int index, Action<float>? callback) => Set(_floatSignal, index, callback);

    public void CallCommonSignal_1() => _commonSignal[0]?.Invoke();

    public void CallCommonSignal_2() => _commonSignal[1]?.Invoke();

    public void CallCommonSignal_3() => _commonSignal[2]?.Invoke();

    public void CallBoolSignal_1(bool b) => _boolSignal[0]?.Invoke(b);

    public void CallBoolSignal_2(bool b) => _boolSignal[1]?.Invoke(b);

    public void CallBoolSignal_3(bool b) => _boolSignal[2]?.Invoke(b);

    public void CallIntSignal_1(int i) => _intSignal[0]?.Invoke(i);

    public void CallIntSignal_2(int i) => _intSignal[1]?.Invoke(i);

    public void CallIntSignal_3(int i) => _intSignal[2]?.Invoke(i);

    public void CallFloatSignal_1(float f) => _floatSignal[0]?.Invoke(f);

    public void CallFloatSignal_2(float f) => _floatSignal[1]?.Invoke(f);

    public void CallFloatSignal_3(float f) => _floatSignal[2]?.Invoke(f);

    /// <summary>
    /// Replaces the slot's former callback instead of adding to it; null empties the slot. An index
    /// outside 0 to 2 is ignored.
    /// </summary>
    private static void Set<T>(T?[] slots, int index, T? callback) where T : class
    {
        if (index >= 0 && index < Slots)
        {
            slots[index] = callback;
        }
    }
}
