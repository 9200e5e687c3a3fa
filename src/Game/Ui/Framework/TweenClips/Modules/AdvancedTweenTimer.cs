using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

internal sealed class AdvancedTweenTimer : AdvancedTweenModule
{
    public override int TargetCount => 0;

    public override bool ReportsProgress => false;

    public override bool FindTargets(SceneObject clipObject) => true;

    public override Vector4 Read(int index) => default;

    public override void Write(int index, Vector4 value) { }

    public override Vector4 ValueFor(int index, Vector4 current) => default;
}
