namespace Quarn.Core;

public sealed partial class Qdk
{
    /// <summary>
    /// A package of services. It needs a public constructor without arguments;
    /// the type parameters of the generic forms name the packages to register before it.
    /// </summary>
    public abstract class Dependency
    {
        public virtual ISet<Type> Dependencies => new HashSet<Type>();

        /// <summary>Puts the package's factories, instances and decorators into the builder.</summary>
        public abstract void Init(Builder qdkBuilder);
    }

    public abstract class Dependency<T1> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1));
    }

    public abstract class Dependency<T1, T2> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2));
    }

    public abstract class Dependency<T1, T2, T3> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3));
    }

    public abstract class Dependency<T1, T2, T3, T4> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13), typeof(T14));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14, T15> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13), typeof(T14), typeof(T15));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14, T15, T16> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13), typeof(T14), typeof(T15), typeof(T16));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14, T15, T16, T17> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13), typeof(T14), typeof(T15), typeof(T16), typeof(T17));
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14, T15, T16, T17, T18> : Dependency
    {
        public override ISet<Type> Dependencies => Needs(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6), typeof(T7), typeof(T8), typeof(T9), typeof(T10), typeof(T11), typeof(T12), typeof(T13), typeof(T14), typeof(T15), typeof(T16), typeof(T17), typeof(T18));
    }

    private static HashSet<Type> Needs(params Type[] packages) => [.. packages];
}
