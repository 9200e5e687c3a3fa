using System.Runtime.CompilerServices;
using Spirefold.Engine;

namespace Spirefold;

internal static class ThemeIcons
{
    /// <summary>Before anything of the game runs: templates and texts name these icons.</summary>
    [ModuleInitializer]
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Usage", "CA2255", Justification = "No order of starting may find them missing.")]
    internal static void Register() => ProgramIcons.Add([.. Icons.All, .. CityIcons.All]);
}
