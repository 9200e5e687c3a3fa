/*
 * Turns a reflected getter or method into a delegate of one common shape, so that callers can
 * treat properties, functions and actions alike. The constructor only stores the method; the first
 * Invoke has MakeCall pick one of four makers, by static or instance and by void or not, and keeps
 * the delegate it returns. Later calls go straight through that delegate.
 */
using System.Reflection;

namespace Spirefold;

/// <summary>A public property of a view model, or a public method without parameters. Made once for each class; reading or calling it takes no reflection.</summary>
public sealed class ViewModelMember
{
    private readonly MethodInfo method;
    /// <summary>
    /// Null until the first Invoke, so a member that is never read costs no delegate.
    /// </summary>
    private Func<ViewModelBase, object?>? call;

    internal ViewModelMember(string name, MethodInfo method, ObserveAttribute? observe)
    {
        this.method = method;
        (Name, Observe) = (name, observe);
    }

    public string Name { get; }

    /// <summary>The declared type, whatever the value's own.</summary>
    public Type ResultType => method.ReturnType;

    internal ObserveAttribute? Observe { get; }

    /// <summary>Reads the property or calls the method. What that throws is the caller's to handle.</summary>
    public object? Invoke(ViewModelBase viewModel) => (call ??= MakeCall())(viewModel);

    private Func<ViewModelBase, object?> MakeCall()
    {
        var isAction = ResultType == typeof(void);
        var name = (method.IsStatic, isAction) switch
        {
            (true, true) => nameof(OfStaticAction),
            (true, false) => nameof(OfStaticFunction),
            (false, true) => nameof(OfAction),
            _ => nameof(OfFunction),
        };
        // An int property declared in class A gives [A, int] for OfFunction; a static void method
        // gives an empty array, and its maker, not being generic, is invoked as it stands.
        Type[] arguments = [.. method.IsStatic ? (Type[])[] : [method.DeclaringType!], .. isAction ? (Type[])[] : [ResultType]];
        var maker = typeof(ViewModelMember).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!;
        return (Func<ViewModelBase, object?>)(arguments.Length > 0 ? maker.MakeGenericMethod(arguments) : maker).Invoke(null, [method])!;
    }

    private static Func<ViewModelBase, object?> OfFunction<TModel, TResult>(MethodInfo method)
        where TModel : ViewModelBase
    {
        // Made without a target, the delegate takes the instance as its first argument, so one
        // serves all view models of the class.
        var typed = method.CreateDelegate<Func<TModel, TResult>>();
        return viewModel => typed((TModel)viewModel);
    }

    private static Func<ViewModelBase, object?> OfAction<TModel>(MethodInfo method)
        where TModel : ViewModelBase
    {
        var typed = method.CreateDelegate<Action<TModel>>();
        return viewModel =>
        {
            typed((TModel)viewModel);
            return null;
        };
    }

    private static Func<ViewModelBase, object?> OfStaticFunction<TResult>(MethodInfo method)
    {
        var typed = method.CreateDelegate<Func<TResult>>();
        // The view model is ignored, and a value-type result is boxed.
        return _ => typed();
    }

    private static Func<ViewModelBase, object?> OfStaticAction(MethodInfo method)
    {
        var typed = method.CreateDelegate<Action>();
        return _ =>
        {
            typed();
            return null;
        };
    }
}
