/*
 * Shows a text screen with one "name: value" line for each property of the machine. The screen
 * starts hidden; the show button reveals it and rebuilds the text, and the close button hides it
 * again. Collect supplies the entries in display order, mixing fixed answers with values read from
 * the runtime, the audio system and the graphics device, and SetupSystemInfoText turns them into
 * the text.
 */
using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lists what is known of the machine. What cannot be asked for on a desktop reads "n/a".</summary>
public sealed class SystemInfoView : Component
{
    /// <summary>
    /// Stands both for entries that are fixed as unknown and for values that turn out null. The
    /// battery status is a separate literal, "Unknown", and does not change with this constant.
    /// </summary>
    private const string Unknown = "n/a";

    [FromScene] private Button _showSystemInfoButton;
    [FromScene] private Button _closeButton;
    [FromScene] private SceneObject _screen;
    [FromScene] private RichText _systemInfoText;

    /// <summary>
    /// Hidden already on waking, before the buttons are wired in OnFirstFrame.
    /// </summary>
    protected override void OnWake() => _screen.SetActive(false);

    protected override void OnFirstFrame()
    {
        _showSystemInfoButton.Clicked.Add(OnShowSystemInfoButtonClicked);
        _closeButton.Clicked.Add(OnCloseButtonClicked);
    }

    /// <summary>The graphics features are those that OpenGL 3.3 guarantees, which is all that the engine asks for.</summary>
    private static (string Name, object? Value)[] Collect(GraphicsInfo? graphics) =>
    [
        ("batteryLevel", Unknown), ("batteryStatus", "Unknown"), ("copyTextureSupport", "Basic"), ("deviceModel", RuntimeInformation.RuntimeIdentifier),
        ("deviceName", Environment.MachineName), ("deviceType", "Desktop"), ("deviceUniqueIdentifier", Unknown), ("graphicsDeviceID", Unknown),
        ("graphicsDeviceName", graphics?.Name), ("graphicsDeviceType", "OpenGLCore"), ("graphicsDeviceVendor", graphics?.Vendor), ("graphicsDeviceVendorID", Unknown),
        ("graphicsDeviceVersion", graphics?.Version), ("graphicsMemorySize", Unknown), ("graphicsMultiThreaded", false), ("graphicsShaderLevel", 33),
        ("graphicsUVStartsAtTop", false), ("hasHiddenSurfaceRemovalOnGPU", false), ("maxCubemapSize", graphics?.LargestCubemap), ("maxTextureSize", graphics?.LargestTexture),
        ("npotSupport", "Full"), ("operatingSystem", RuntimeInformation.OSDescription),
        ("operatingSystemFamily", OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : OperatingSystem.IsLinux() ? "Linux" : "Other"),
        ("processorCount", Environment.ProcessorCount), ("processorFrequency", Unknown), ("processorType", RuntimeInformation.ProcessArchitecture),
        ("supportedRenderTargetCount", graphics?.RenderTargets), ("supports2DArrayTextures", true), ("supports32bitsIndexBuffer", true), ("supports3DRenderTextures", true),
        ("supports3DTextures", true), ("supportsAccelerometer", false), ("supportsAsyncCompute", false), ("supportsAsyncGPUReadback", true),
        ("supportsAudio", AudioSystem.Current.Device is not SilentAudioDevice), ("supportsComputeShaders", false), ("supportsCubemapArrayTextures", false),
        ("supportsGraphicsFence", true), ("supportsGyroscope", false), ("supportsHardwareQuadTopology", false), ("supportsInstancing", true),
        ("supportsLocationService", false), ("supportsMipStreaming", false), ("supportsMotionVectors", false), ("supportsMultisampleAutoResolve", false),
        ("supportsMultisampledTextures", 1), ("supportsRawShadowDepthSampling", true), ("supportsSeparatedRenderTargetsBlend", false), ("supportsShadows", true),
        ("supportsSparseTextures", false), ("supportsTextureWrapMirrorOnce", 0), ("supportsVibration", false),
        ("systemMemorySize", GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20), ("unsupportedIdentifier", Unknown), ("usesReversedZBuffer", false),
    ];

    /// <summary>
    /// Collects anew on every click, so values that can change, such as the audio device, are those
    /// of the moment of opening. The text is not refreshed while the screen stays open.
    /// </summary>
    private void OnShowSystemInfoButtonClicked()
    {
        _screen.SetActive(true);
        SetupSystemInfoText();
    }

    private void OnCloseButtonClicked() => _screen.SetActive(false);

    /// <summary>
    /// With no graphics device Collect receives null, and the entries read from it, such as the
    /// device name and the largest texture, come out as "n/a". Only null is replaced: false and 0
    /// print as "False" and "0". Memory is shifted from bytes to mebibytes, so 17179869184 prints
    /// as 16384. The invariant format keeps numbers the same under every system language.
    /// </summary>
    private void SetupSystemInfoText() =>
        _systemInfoText.Text = string.Concat(Collect(GraphicsDevice.Current?.Describe()).Select(entry => FormattableString.Invariant($"{entry.Name}: {entry.Value ?? Unknown}\n")));
}
