using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>On the object of the sun. Tells the shaders, once a frame, about the light and about whatever changes the look of the whole board.</summary>
public sealed class GlobalShaderManager : Component
{
    public const string KEYWORD_DISTANCE_CUE = "_GLOBAL_DISTANCE_CUE";

    private static readonly int SpecCube = ShaderProperty.Id("_SpecCube");
    private static readonly int Exposure = ShaderProperty.Id("_Exposure");
    private static readonly int AmbientColor = ShaderProperty.Id("_AmbientColor");
    private static readonly int LightDir = ShaderProperty.Id("_LightDir");
    private static readonly int LightColor = ShaderProperty.Id("_LightColor");
    private static readonly int RimColor = ShaderProperty.Id("_RimColor");
    private static readonly int ShadowColor = ShaderProperty.Id("_ShadowColor");
    private static readonly int SpotLight = ShaderProperty.Id("_SpotLight");
    private static readonly int SpotSides = ShaderProperty.Id("_SpotSides");
    private static readonly int BendParams = ShaderProperty.Id("_BendParams");
    private static readonly int MergeFadeId = ShaderProperty.Id("_MergeFade");
    private static readonly int TintColor = ShaderProperty.Id("_TintColor");
    private static readonly int FootprintOffsetId = ShaderProperty.Id("_FootprintOffset");
    private static readonly int DistanceCueColorId = ShaderProperty.Id("_DistanceCueColor");
    private static readonly int DistanceCueParamsId = ShaderProperty.Id("_DistanceCueParams");
    private static readonly int DistanceCueBlend = ShaderProperty.Id("_DistanceCueBlend");
    private static readonly int MergePulseColorId = ShaderProperty.Id("_MergePulseColor");
    private static readonly int MergePulseParamsId = ShaderProperty.Id("_MergePulseParams");
    private static readonly int CameraFocus = ShaderProperty.Id("_WorldCameraFocus");

    // Seconds from bright to dark.
    private const float TimeToDarken = 0.2f;

    private Light? directLight;
    private float mergeFade = 1;
    private Vector4 bendParams;
    private Vector4 spotLightParams;
    private Vector2 spotSides;

    public enum CueMode
    {
        Off = 0,
        Overlay = 1,
        Multiply = 2,
        Additive = 3,
    }

    public static GlobalShaderManager? Instance { get; private set; }

    /// <summary>The world rectangle that cuts models in a list: left, bottom, right, top.</summary>
    public static int ID_CLIPRECT { get; } = ShaderProperty.Id("_ClipStorage");

    /// <summary>A renderer's own: the colour of its flash, and its strength.</summary>
    public static int ID_FLASHCOLOR { get; } = ShaderProperty.Id("_FlashProperties");

    /// <summary>1 shows the board as it is, 0 in the dark that lets what is held shine.</summary>
    public Observable<float> MergeFade { get; } = new(1);

    [Authored] public Texture? SpecularCube { get; set; }
    [Authored] public Color RimLight { get; set; }
    [Authored] public Color AmbientLight { get; set; }
    [Authored] public Color ShadowLight { get; set; }
    [Authored] public Color CannotAffordMergeTint { get; set; } = Color.White;
    [Authored] public Color DistanceCueColor { get; set; }
    [Authored] public Color MergePulseColor { get; set; }

    /// <summary>How bright the board is in the dark.</summary>
    [Authored] public float MergeDarkening { get; set; } = 1;

    [Authored] public Vector3 FootprintOffset { get; set; }
    [Authored] public float MasterIntensity { get; set; } = 1;
    [Authored] public float AmbientIntensity { get; set; } = 1.5f;
    [Authored] public float DiffuseIntensity { get; set; } = 1.5f;
    [Authored] public float SpecularIntensity { get; set; } = 0.5f;
    [Authored] public float CameraExposure { get; set; } = 1;

    /// <summary>Where the haze begins and where it is full, in tiles from the focus.</summary>
    [Authored] public Vector2 DistanceCueParams { get; set; }

    [Authored] public CueMode DistanceCueEffect { get; set; }

    /// <summary>Least and greatest strength, and the seconds of a pulse.</summary>
    [Authored] public Vector3 MergePulseParams { get; set; } = Vector3.One;

    /// <summary>Lights a person, whom no tree, lamp or car hides then.</summary>
    /// <param name="worldPosition">World x and z.</param>
    /// <param name="tileSize">From the middle to the edge.</param>
    /// <param name="power">0 for the whole board in its own light.</param>
    public void SetSpotLight(Vector2 worldPosition, float tileSize, float power) =>
        (spotLightParams, spotSides) = (new Vector4(worldPosition, tileSize, power), default);

    /// <summary>Lights a rectangle with round corners.</summary>
    public void SetSpotLight(Vector2 worldPosition, Vector2 tiles, float power)
    {
        const float Corner = 0.3f;
        SetSpotLight(worldPosition, Corner, power);
        spotSides = (tiles / 2) - new Vector2(Corner);
    }

    public void SetBend(Vector3 worldPosition) => bendParams = new Vector4(worldPosition.X, worldPosition.Z, 0, 0);

    public void SetFootprintOffset(Vector3 offset) => FootprintOffset = offset;

    protected override void OnAwake()
    {
        directLight = SceneObject.Get<Light>();
        UpdateConstants();
        Instance = this;
    }

    protected override void OnLateUpdate() => UpdateConstants();

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }

    private void UpdateConstants()
    {
        if (SpecularCube is not null)
        {
            ShaderGlobals.SetTexture(SpecCube, SpecularCube);
        }

        ShaderGlobals.SetVector(Exposure, new Vector4(new Vector3(AmbientIntensity, DiffuseIntensity, SpecularIntensity) * MasterIntensity, CameraExposure));
        SetSun();
        ShaderGlobals.SetColor(AmbientColor, AmbientLight);
        ShaderGlobals.SetColor(RimColor, RimLight);
        ShaderGlobals.SetColor(ShadowColor, ShadowLight);
        ShaderGlobals.SetVector(SpotLight, spotLightParams);
        ShaderGlobals.SetVector(SpotSides, new Vector4(spotSides, 0, 0));
        ShaderGlobals.SetVector(BendParams, bendParams);
        var step = Clock.Delta / TimeToDarken;
        mergeFade += Math.Clamp(Math.Clamp(MergeFade.Value, 0, 1) - mergeFade, -step, step);
        ShaderGlobals.SetFloat(MergeFadeId, float.Lerp(MergeDarkening, 1, mergeFade));
        ShaderGlobals.SetColor(TintColor, CannotAffordMergeTint);
        ShaderGlobals.SetVector(FootprintOffsetId, new Vector4(FootprintOffset, 0));
        if (ModelRoot.Instance is { } root)
        {
            var focus = root.GameboardCameraSystem.FocusPoint.Value;
            ShaderGlobals.SetVector(CameraFocus, new Vector4(focus.X, 0, focus.Y, 0));
            SetDistanceCue();
        }

        ShaderGlobals.SetColor(MergePulseColorId, MergePulseColor);
        ShaderGlobals.SetVector(MergePulseParamsId, new Vector4(MergePulseParams.X, MergePulseParams.Y, 1 / MergePulseParams.Z, 0));
    }

    private void SetSun()
    {
        if (directLight is { } sun && sun != null)
        {
            var color = (Vector4)sun.Color;
            ShaderGlobals.SetVector(LightDir, new Vector4(-Vector3.Normalize(sun.Transform.Forward), 0));
            ShaderGlobals.SetVector(LightColor, (color * color * sun.Intensity) with { W = 1 });
        }
        else
        {
            ShaderGlobals.SetVector(LightColor, default);
        }
    }

    private void SetDistanceCue()
    {
        var (alpha, blend) = DistanceCueEffect switch
        {
            CueMode.Off => (0, default),
            CueMode.Overlay => (DistanceCueColor.A, Vector4.UnitX),
            CueMode.Multiply => (1, Vector4.UnitY),
            CueMode.Additive => (1, Vector4.UnitZ),
            _ => (DistanceCueColor.A, default),
        };
        var (start, end) = (DistanceCueParams.X, DistanceCueParams.Y);
        ShaderGlobals.SetColor(DistanceCueColorId, DistanceCueColor.WithAlpha(alpha));
        ShaderGlobals.SetVector(DistanceCueParamsId, new Vector4(start, end, start == end ? 10_000_000 : 1 / (end - start), 0));
        ShaderGlobals.SetVector(DistanceCueBlend, blend);
        ShaderGlobals.SetKeyword(KEYWORD_DISTANCE_CUE, DistanceCueEffect != CueMode.Off);
    }
}
