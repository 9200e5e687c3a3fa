namespace Quarn.Core;

public sealed partial class Qdk
{
    public sealed partial class Builder
    {
        /// <summary>Lists the types among which packages are looked for.</summary>
        public interface ITypeLocator
        {
            IEnumerable<Type> GetTypes();
        }

        /// <summary>The public types of all loaded assemblies.</summary>
        public sealed class DefaultTypeLocator : ITypeLocator
        {
            public IEnumerable<Type> GetTypes() =>
                AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !assembly.IsDynamic).SelectMany(assembly => assembly.GetExportedTypes());
        }
    }
}
