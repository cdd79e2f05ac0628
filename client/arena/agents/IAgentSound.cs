namespace Game;

/// <summary>What one hears of somebody, by names of sounds.</summary>
public interface IAgentSound
{
    string step { get; }
    string impact { get; }
    string death { get; }
    string agro { get; }
}
