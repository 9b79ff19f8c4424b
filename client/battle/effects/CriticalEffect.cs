namespace Kestrune;

/// <summary>Marks the flash behind a critical hit's number. It has no behaviour of its own.</summary>
public sealed class CriticalEffect : Component;
