namespace System.Runtime.CompilerServices;

/// <summary>Records need this type, which the generator's older platform lacks.</summary>
internal static class IsExternalInit;
