namespace Vessel.Assets;

/// <summary>Names an asset in a template's field, to be loaded when it is needed.</summary>
public readonly record struct AssetReference(string key);
