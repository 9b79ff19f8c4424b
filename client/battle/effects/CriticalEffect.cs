namespace Kestrune;

/// <summary>Marks the flash behind a critical hit's number. It only plays.</summary>
public sealed class CriticalEffect : Component;
