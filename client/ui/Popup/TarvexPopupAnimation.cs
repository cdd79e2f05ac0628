using Vessel.Maths;

namespace TarvexLib;

/// <summary>How a popup comes or goes. The curves run from 0 to 1.</summary>
/// <param name="duration">In seconds.</param>
/// <param name="bgAlpha">How dark the shade is.</param>
/// <param name="popupAlpha">How solid popup and shade are together.</param>
/// <param name="popupPosY">How high the popup lies above its place.</param>
public sealed record TarvexPopupAnimation(float duration, Curve bgAlpha, Curve popupAlpha, Curve popupPosY);
