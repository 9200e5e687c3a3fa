using System.Reflection;
using Quarn.Core.QLogger;

namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>Collects packages, factories and decorators, then builds the container from them.</summary>
    public sealed partial class Builder
    {
        public Builder(QdkSettings settings)
        {
            Set(settings);
        }

        internal BuilderState State { get; } = new();

        /// <summary>Registers a package once, after the packages that it needs.</summary>
        public void Register<T>()
            where T : Dependency => Register(typeof(T));

        public void Register(Type type)
        {
            // Before its prerequisites, so that packages that need each other come to an end.
            if (!State.DependenciesRegistered.Add(type))
            {
                return;
            }

            var package = (Dependency)Activator.CreateInstance(type)!;
            foreach (var dependency in package.Dependencies)
            {
                Register(dependency);
            }

            Log<Qdk>.Trace("Registering {0}", type.Name);
            package.Init(this);
        }

        /// <summary>Registers every package that the locator finds, by default in all loaded assemblies.</summary>
        public void RegisterAll(ITypeLocator? locator = null)
        {
            var packages = (locator ?? new DefaultTypeLocator()).GetTypes()
                .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Dependency)));
            foreach (var package in packages)
            {
                Register(package);
            }
        }

        /// <summary>Registers a ready-made instance. The container will dispose it.</summary>
        public void Set<T>(T instance) => Set(typeof(T), instance);

        public void Set(Type type, object? instance) => SetFactory(type, _ => instance);

        /// <summary>A type's later factory replaces the earlier one, in its place in the order of building.</summary>
        public void SetFactory<T>(Factory<T> factory)
        {
            ArgumentNullException.ThrowIfNull(factory);
            SetFactory(typeof(T), initializer => factory(initializer));
        }

        public void SetFactory(Type type, Factory<object?> factory)
        {
            Log<Qdk>.Trace("Setting factory to {0}", type?.Name);
            ArgumentNullException.ThrowIfNull(type);
            ArgumentNullException.ThrowIfNull(factory);
            State.FactoryMethods[type] = factory;
        }

        /// <summary>Decorators run in order of addition, each on the result of the one before.</summary>
        public void AddDecorator<T>(Decorator<T> decorator)
        {
            ArgumentNullException.ThrowIfNull(decorator);
            AddDecorator(typeof(T), (initializer, instance) => decorator(initializer, (T)instance!));
        }

        public void AddDecorator(Type type, Decorator<object?> decorator)
        {
            Log<Qdk>.Trace("Adding decorator to {0}", type?.Name);
            ArgumentNullException.ThrowIfNull(type);
            ArgumentNullException.ThrowIfNull(decorator);
            if (!State.DecoratorLists.TryGetValue(type, out var decorators))
            {
                State.DecoratorLists[type] = decorators = [];
            }

            decorators.Add(decorator);
        }

        /// <summary>Runs the action before the instance of the type is disposed; the last one added runs first.</summary>
        public void OnDispose<T>(Action action) => OnDispose(typeof(T), action);

        public void OnDispose(Type type, Action action) => State.InstancesDisposalActions.Add(type, action);

        /// <summary>Makes one instance of every registered type, in order of first registration, dependencies before their users.</summary>
        /// <param name="validateDependencyUnions">Whether to check what packages say about each other: see <see cref="DependencyUnionExpectedAttribute"/>.</param>
        public Qdk Build(bool validateDependencyUnions)
        {
            var initializer = new Initializer(this);
            if (validateDependencyUnions)
            {
                ValidateDependencyUnions();
            }

            return initializer.Build();
        }

        private void ValidateDependencyUnions()
        {
            foreach (var package in State.DependenciesRegistered)
            {
                foreach (var union in package.GetCustomAttributes<DependencyUnionExpectedAttribute>(inherit: false))
                {
                    if (IsRegistered(union.IfPresentDependencyClassName) && !IsRegistered(union.ThenRequiredDependencyClassName))
                    {
                        union.Report(package);
                    }
                }
            }
        }

        private bool IsRegistered(string className) =>
            State.DependenciesRegistered.Any(package => package.Name.Equals(className, StringComparison.OrdinalIgnoreCase));
    }
}
