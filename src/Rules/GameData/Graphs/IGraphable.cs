namespace Quarn.Ferrow;

/// <summary>Whatever can name its containers and what each depends on.</summary>
public interface IGraphable
{
    IEnumerable<string> GetContainers();

    IEnumerable<string> GetDependencies(string container);
}
