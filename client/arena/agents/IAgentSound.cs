namespace Game;

/// <summary>The sounds of an agent, by name.</summary>
public interface IAgentSound
{
    string step { get; }
    string impact { get; }
    string death { get; }
    string agro { get; }
}
