namespace System.Runtime.CompilerServices;

/// <summary>What the compiler asks for to build records on a framework that is older than they are.</summary>
internal static class IsExternalInit;
