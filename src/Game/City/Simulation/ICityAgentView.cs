using Spirefold.Engine;

namespace Spirefold;

/// <summary>How an agent looks on the board. It is placed once a frame, however far the simulation went.</summary>
public interface ICityAgentView
{
    ICityAgent? Model { get; }

    IBlipQueue Blips { get; }

    SceneObject SceneObject { get; }

    /// <param name="agent">Whom it shows from now on.</param>
    /// <param name="random">The numbers of its home, so that it looks the same each time.</param>
    void Show(ICityAgent agent, GameboardRandom random);

    /// <summary>By name; an unknown one changes nothing.</summary>
    void SetState(string state);

    string GetState();

    void UpdateView(float dt);

    /// <summary>Nobody is shown any more; its object goes back to the pool.</summary>
    void Kill();
}
