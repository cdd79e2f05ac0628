using Tarvex.Core;

namespace TarvexLib;

/// <summary>All that decides how a character looks. Build its mesh anew only when this has changed.</summary>
/// <param name="jacket">The clothes by the index of their item; 0 is what one wears below.</param>
/// <param name="bodyColor1">Wool.</param>
/// <param name="bodyColor2">Skin.</param>
public readonly record struct MeshInfo(
    Gender gender, uint head, uint jacket, uint pants, uint boots, uint hat, uint bodyColor1, uint bodyColor2, uint hairColor);
