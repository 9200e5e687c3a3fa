using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnInstanceIsADeepCopyThatAwakesWhole()
    {
        var template = MakeHouse();
        template.Get<Everything>()!.NotKept = 2;
        host.Step();
        Assert.False(template.ActiveInHierarchy);
        Assert.Empty(template.Get<Everything>()!.Heard);

        var parent = new SceneObject("parent");
        var house = template.Instantiate(parent);
        Assert.Equal(("House(Clone)", parent.Transform), (house.Name, house.Transform.Parent));
        Check(house);
        Assert.Same(template.Get<Everything>()!.Palette, house.Get<Everything>()!.Palette);
        Assert.Same(template.Get<Everything>()!.Curve, house.Get<Everything>()!.Curve);

        // A live object is copied in the same way, and shares nothing that can change.
        var original = house.Get<Everything>()!;
        var copy = original.Instantiate();
        original.Numbers[0] = 99;
        original.Texts.Clear();
        ((WaitStep)original.FirstStep!).Seconds = 99;
        original.Switches[0].Objects[0] = parent;
        Check(copy.SceneObject);
    }

    [Fact]
    public void ABundleKeepsAllOfIt()
    {
        var writer = new BundleWriter("test");
        writer.Add(MakeHouse());
        var bundle = new Bundle("test", writer.ToBytes());
        Assert.True(bundle.Contains("House"));
        Assert.False(bundle.Contains("Hut"));
        Assert.Null(bundle.Load<SceneObject>("Hut"));
        Assert.Null(bundle.Load<Palette>("House"));

        var template = bundle.Load<SceneObject>("House")!;
        Assert.Same(template.Get<Everything>(), bundle.Load<Everything>("House"));
        Assert.Empty(template.Get<Everything>()!.Heard);
        Check(template.Instantiate());

        // The palette and the template that it shows refer to each other.
        var everything = template.Get<Everything>()!;
        Assert.Same(everything.Palette!.Sample, everything.Prefab!.SceneObject);
        Assert.Same(everything.Palette, everything.Prefab.Palette);

        bundle.Unload();
        Check(template.Instantiate());
        Assert.Null(bundle.Load<SceneObject>("House"));
    }

    [Fact]
    public void BundlesReferToEachOtherByName()
    {
        var palette = new Palette { Name = "warm", Colors = [Color.White] };
        var shared = new BundleWriter("shared");
        shared.Add(palette);
        var houses = new BundleWriter("houses");
        houses.Use(shared);
        houses.Add(Template.Author(() =>
        {
            var root = new SceneObject("House");
            root.Add<Everything>().Palette = palette;
            return root;
        }));

        var houseBytes = houses.ToBytes();
        var first = new Bundle("houses", houseBytes);
        Assert.Null(first.Load<Everything>("House")!.Palette);
        first.Unload();

        var sharedBundle = new Bundle("shared", shared.ToBytes());
        var second = new Bundle("houses", houseBytes);
        Assert.Same(sharedBundle.Load<Palette>("warm"), second.Load<Everything>("House")!.Palette);
        sharedBundle.Unload(destroyAssets: true);
        second.Unload();
    }

    [Fact]
    public void UnknownContentIsReportedByNameAndGivesNull()
    {
        var lines = new List<string>();
        void Note(string text, string stack, ConsoleEntryKind kind) => lines.Add(text);
        EngineConsole.Written += Note;

        var writer = new BundleWriter("test");
        writer.Add(MakeHouse());
        var bytes = writer.ToBytes();
        foreach (var (name, replacement) in new[] { ("Everything", "Everythong"), ("Number", "Nombre"), ("Palette", "Palotte") })
        {
            var bundle = new Bundle("test", Rename(bytes, name, replacement));
            Assert.Null(bundle.Load<SceneObject>("House"));
            Assert.Contains("House", lines[^1]);
            Assert.Contains(replacement, lines[^1]);
            bundle.Unload();
        }

        var colors = new BundleWriter("colors");
        colors.Add(new Palette { Name = "warm" });
        Assert.Null(new Bundle("colors", Rename(colors.ToBytes(), "Palette", "Palotte")).Load<DataAsset>("warm"));
        Assert.Contains("Palotte", lines[^1]);
        EngineConsole.Written -= Note;
    }

    /// <summary>Its checksum is right, but it announces more than it holds.</summary>
    [Fact]
    public void AForgedBundleTakesNoMemory()
    {
        var writer = new BundleWriter("forged");
        writer.Add(new Texture(3, 5, new Color32[15]) { Name = "t" });
        var bytes = writer.ToBytes();
        var size = bytes.AsSpan().IndexOf((byte[])[3, 0, 0, 0, 5, 0, 0, 0]);
        Assert.Null(new Bundle("forged", Forge(size, 30_000, 30_000)).Load<Texture>("t"));
        Assert.Null(new Bundle("forged", Forge(size, -1, -1)).Load<Texture>("t"));
        Assert.Throws<BundleException>(() => new Bundle("forged", Forge(8, int.MaxValue)));

        byte[] Forge(int position, params int[] numbers)
        {
            byte[] forged = [.. bytes];
            System.Runtime.InteropServices.MemoryMarshal.AsBytes(numbers.AsSpan()).CopyTo(forged.AsSpan(position));
            BitConverter.GetBytes(BundleWriter.Checksum(forged.AsSpan(8))).CopyTo(forged, 4);
            return forged;
        }
    }

    [Fact]
    public void ADamagedFileIsPutAside()
    {
        var writer = new BundleWriter("test");
        writer.Add(MakeHouse());
        var bytes = writer.ToBytes();
        bytes[^10] ^= 1;
        var path = Path.Combine(DataFolder.Path, "test.bundle");
        foreach (var damaged in new[] { bytes, bytes[..(bytes.Length / 2)], bytes[..5], [] })
        {
            File.WriteAllBytes(path, damaged);
            Assert.Contains("test.bundle", Assert.Throws<BundleException>(() => Bundle.Open(path)).Message);
            Assert.Equal(damaged, File.ReadAllBytes(path + ".damaged"));
            Assert.False(File.Exists(path));
        }
    }

    [Fact]
    public void ASoundLivesOnWithoutItsBundle()
    {
        var sound = SoundClip.FromSamples([0, 0.5f, -0.5f, 1], channels: 1, rate: 8000, "click");
        var writer = new BundleWriter("sounds");
        writer.Add(sound);
        var path = Path.Combine(DataFolder.Path, "sounds.bundle");
        writer.Save(path);
        var bundle = Bundle.Open(path);
        var loaded = bundle.Load<SoundClip>("click")!;
        bundle.Unload();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.Equal(sound.File.ToArray(), loaded.File.ToArray());
    }

    [Fact]
    public void WhatCannotBeSavedSaysSo()
    {
        var writer = new BundleWriter("test");
        writer.Add(MakeHouse());
        Assert.Throws<BundleException>(() => writer.Add(MakeHouse()));

        var live = new SceneObject("live");
        var house = MakeHouse();
        house.Get<Everything>()!.Child = live;
        var other = new BundleWriter("other");
        other.Add(house);
        var message = Assert.Throws<BundleException>(() => other.ToBytes()).Message;
        Assert.Contains("Everything.Child", message);
        Assert.Contains("live", message);
        Assert.Throws<InvalidOperationException>(() => house.Transform.SetParent(live.Transform));

        var forgetful = MakeHouse();
        forgetful.Get<Everything>()!.NotKept = 2;
        var third = new BundleWriter("third");
        third.Add(forgetful);
        Assert.Contains("Everything.NotKept", Assert.Throws<BundleException>(() => third.ToBytes()).Message);
        Assert.Throws<InvalidOperationException>(() => Template.Author(() =>
        {
            var card = CanvasRect.New("Card").SceneObject;
            card.Add<Button>().Clicked.Raised += () => { };
            return card;
        }));
    }

    private static SceneObject MakeHouse() => Template.Author(() =>
    {
        var palette = new Palette { Name = "warm", Colors = [Color.White, Color.Black] };
        var hut = new SceneObject("Hut").Add<Everything>();
        (hut.Palette, palette.Sample) = (palette, hut.SceneObject);

        var root = new SceneObject("House") { Layer = 18 };
        root.Transform.LocalPosition = new Vector3(1, 2, 3);
        var door = new SceneObject("door", root) { Active = false };
        var handle = new SceneObject("handle", door).Add<Everything>();
        var all = root.Add<Everything>();
        all.Number = 7;
        all.Text = null;
        all.Zone = Zone.Shop;
        all.Place = Vector3.UnitY;
        all.Maybe = 2.5f;
        all.Curve = Curve.Ease(0, 0, 1, 5);
        all.Numbers = [1, 2, 3];
        all.Texts = ["a", "ü"];
        all.Switches = [new Switch(Zone.Shop, [door])];
        all.FirstStep = new WaitStep { Label = "wait", Seconds = 3, For = handle };
        all.Child = door;
        all.Other = handle;
        all.Prefab = hut;
        all.Palette = palette;
        all.Checked = 11;
        all.Hide(13);
        all.Tapped.Listen(handle, "Hear");
        return root;
    });

    private static void Check(SceneObject house)
    {
        Assert.Equal((18, new Vector3(1, 2, 3)), (house.Layer, house.Transform.LocalPosition));
        var door = house.Find("door")!;
        var handle = door.Find("handle")!.Get<Everything>()!;
        Assert.False(door.Active);

        var all = house.Get<Everything>()!;
        Assert.Equal(["awake with 7, child door"], all.Heard);
        Assert.Equal((7, null, Zone.Shop, Vector3.UnitY, 2.5f), (all.Number, all.Text, all.Zone, all.Place, all.Maybe));
        Assert.Equal(5, all.Curve!.Evaluate(1));
        Assert.Equal([1, 2, 3], all.Numbers);
        Assert.Equal(["a", "ü"], all.Texts);
        Assert.Equal(Zone.Shop, all.Switches[0].State);
        Assert.Same(door, all.Switches[0].Objects[0]);
        var step = Assert.IsType<WaitStep>(all.FirstStep);
        Assert.Equal(("wait", 3), (step.Label, step.Seconds));
        Assert.Same(handle, step.For);
        Assert.Same(door, all.Child);
        Assert.Same(handle, all.Other);
        Assert.Equal("Hut", all.Prefab!.Name);
        Assert.Equal([Color.White, Color.Black], all.Palette!.Colors);
        Assert.Equal((11, 13, 1), (all.Checked, all.Hidden, all.NotKept));

        all.Tapped.Raise(4);
        Assert.Equal("handle heard 4", handle.Heard[^1]);
        handle.Heard.Clear();
    }

    // Same length, so that only the checksum has to follow.
    private static byte[] Rename(byte[] bundle, string name, string replacement)
    {
        var text = System.Text.Encoding.Latin1.GetString(bundle, 8, bundle.Length - 8).Replace(name, replacement);
        var body = System.Text.Encoding.Latin1.GetBytes(text);
        return [.. bundle[..4], .. BitConverter.GetBytes(BundleWriter.Checksum(body)), .. body];
    }
}
