/*
 * Waits for traffic to produce a handover, then follows its ball over time.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What passes between cars and buildings.</summary>
public sealed class HandoverTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void WhatACarBringsFliesToTheRoofAndIsGone()
    {
        Host.StepUntil(static () => Find().Count > 0);
        var thing = Find()[0];
        var before = DistanceToRoof(thing);
        // At four fifths of its time a tossed ball must be nearer the roof than before, and any
        // other must not. A further full duration takes it past its end, when it must be
        // destroyed.
        Host.StepSeconds(thing.Seconds * 0.8f);
        Assert.Equal(thing.IsTossed, DistanceToRoof(thing) < before);
        Host.StepSeconds(thing.Seconds);
        Assert.True(thing.IsDestroyed);
    }

    // Without the height: on its way it flies in an arc.
    private static float DistanceToRoof(CarBuildingInteraction thing) => ((thing.Ball.Position - thing.Transform.Position) * new Vector3(1, 0, 1)).Length();

    private static List<CarBuildingInteraction> Find() => Engine.Scenes.FindComponents<CarBuildingInteraction>();
}
