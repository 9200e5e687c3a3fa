using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What passes between cars and buildings.</summary>
public sealed class HandoverTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void WhatACarBringsFliesToTheRoof_AndIsGone()
    {
        Host.StepUntil(static () => Find().Count > 0);
        var thing = Find()[0];
        var before = DistanceToRoof(thing);
        Host.StepSeconds(thing.Seconds * 0.8f);
        Assert.Equal(thing.IsTossed, DistanceToRoof(thing) < before);
        Host.StepSeconds(thing.Seconds);
        Assert.True(thing.IsDestroyed);
    }

    private static float DistanceToRoof(CarBuildingInteraction thing) => Vector3.Distance(thing.Ball.Position, thing.Transform.Position);

    private static List<CarBuildingInteraction> Find() => Engine.Scenes.FindComponents<CarBuildingInteraction>();
}
