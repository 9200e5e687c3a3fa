using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays effects while a member of the host is true, from the beginning each time; a number is how many particles a second they give off.</summary>
public sealed class UIParticleBinder : UIValueBinder
{
    private object? lastState;

    [Authored] public ParticleSystem[] Particles { get; set; } = [];

    /// <summary>React to every announcement, whether or not the value is another one.</summary>
    [Authored] public bool BindOnNoStateChange { get; set; }

    protected override void Show(object value)
    {
        if (!BindOnNoStateChange && value.Equals(lastState))
        {
            return;
        }

        lastState = value;
        foreach (var particles in Particles)
        {
            if (value is float rate)
            {
                particles.Rate = rate;
            }
            else if (value is bool plays)
            {
                particles.Stop();
                if (plays)
                {
                    particles.Play();
                }
            }
        }
    }
}
