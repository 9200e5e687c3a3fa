using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Writes a value of the host into a parameter of the object's animator; without a value it fires the parameter as a trigger.</summary>
public sealed class UIAnimatorBinder : UIBinderBase
{
    private object? lastState;
    private Animator? animator;
    private Routine? switchOff;

    /// <summary>The parameter.</summary>
    [Authored] public string Id { get; set; } = "";

    /// <summary>The member that yields the parameter's name, in place of <see cref="Id"/>.</summary>
    [Authored]
    [BindableProperty]
    public string IdProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    /// <summary>Write also a value that was written last.</summary>
    [Authored] public bool BindOnNoStateChange { get; set; }

    /// <summary>Shown again, the object is told its value again.</summary>
    [Authored] public bool ClearStateOnDisable { get; set; } = true;

    /// <summary>The animator works only for so many seconds after a change; 0 leaves it on.</summary>
    [Authored] public float AnimatorEnabledDuration { get; set; }

    protected override void OnDisable()
    {
        if (ClearStateOnDisable)
        {
            lastState = null;
        }
    }

    protected override bool Reads(string member) => member == BindProperty || member == IdProperty;

    protected override void OnBind()
    {
        animator ??= SceneObject.Get<Animator>();
        if (animator == null || !SceneObject.ActiveInHierarchy)
        {
            return;
        }

        if (AnimatorEnabledDuration > 0)
        {
            switchOff?.Stop();
            animator.Enabled = true;
            switchOff = StartRoutine(SwitchOff(animator));
        }

        var parameter = IdProperty.Length > 0 ? GetPropertyValue<string>(IdProperty) ?? "" : Id;
        if (GetPropertyValue<object>(BindProperty, BindIndex) is not { } value)
        {
            animator.SetTrigger(parameter);
        }
        else if (BindOnNoStateChange || !value.Equals(lastState))
        {
            lastState = value;
            Write(animator, parameter, value);
        }
    }

    private static void Write(Animator animator, string parameter, object value)
    {
        switch (value)
        {
            case bool isSet:
                animator.SetBool(parameter, isSet);
                break;
            case int number:
                animator.SetInt(parameter, number);
                break;
            case float number:
                animator.SetFloat(parameter, number);
                break;
        }
    }

    private IEnumerator SwitchOff(Animator animator)
    {
        yield return Engine.Wait.Seconds(AnimatorEnabledDuration);
        animator.Enabled = false;
    }
}
