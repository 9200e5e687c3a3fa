using Quarn.Core.QLogger;

namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>Placed on a package: when the first package is registered, the second one must be too, or should be.</summary>
    [AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
    public sealed class DependencyUnionExpectedAttribute : Attribute
    {
        public DependencyUnionExpectedAttribute(string ifPresentDependencyClassFullName, string thenRequiredDependencyClassFullName, bool required)
        {
            (IfPresentPackageName, IfPresentDependencyClassName) = Split(ifPresentDependencyClassFullName);
            (ThenRequiredPackageName, ThenRequiredDependencyClassName) = Split(thenRequiredDependencyClassFullName);
            IsRequired = required;
        }

        public string IfPresentDependencyClassName { get; }

        public string IfPresentPackageName { get; }

        public string ThenRequiredDependencyClassName { get; }

        public string ThenRequiredPackageName { get; }

        public bool IsRequired { get; }

        /// <summary>Throws for a required package, warns for a suggested one.</summary>
        internal void Report(Type package)
        {
            var message = $"The class {package.Name} {(IsRequired ? "requires" : "suggests")} {ThenRequiredDependencyClassName}"
                + $" if {IfPresentDependencyClassName} is registered. Please either register the package {ThenRequiredPackageName}"
                + $" containing {ThenRequiredDependencyClassName} or remove the package {IfPresentPackageName} containing {IfPresentDependencyClassName}";
            if (IsRequired)
            {
                throw new InvalidOperationException(message);
            }

            Log<DependencyUnionExpectedAttribute>.Warn($"{message} to remove this warning.");
        }

        private static (string Package, string Class) Split(string fullName)
        {
            var dot = fullName.LastIndexOf('.');
            return (fullName[..Math.Max(dot, 0)], fullName[(dot + 1)..]);
        }
    }
}
