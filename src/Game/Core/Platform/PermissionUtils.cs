using Tempolane.Engine;

namespace Vay;

/// <summary>Permissions that some devices ask their users for.</summary>
public static class PermissionUtils
{
    private static readonly string[] Names = ["CAMERA", "RECORD_AUDIO", "ACCESS_COARSE_LOCATION", "ACCESS_FINE_LOCATION", "READ_EXTERNAL_STORAGE", "WRITE_EXTERNAL_STORAGE"];

    private static readonly PermissionCallback _permissionCallback = new();

    public enum PermissionType { Camera, Microphone, CoarseLocation, FineLocation, ExternalStorageRead, ExternalStorageWrite }

    public enum PermissionCallbackResult { None, PermissionDeniedAndDontAskAgain, PermissionGranted, PermissionDenied }

    public static string ToPermission(PermissionType type) =>
        Enum.IsDefined(type) ? "android.permission." + Names[(int)type] : throw new ArgumentOutOfRangeException(nameof(type));

    public static bool Has(PermissionType type) => OutsideServices.Current.HasPermission(type);

    /// <summary>Answers what is so now; the user's choice, where one is asked for, comes later as the result.</summary>
    public static async Task<bool> Request(PermissionType type)
    {
        await Wait.Frame();
        return Has(type);
    }

    public static PermissionCallbackResult GetPermissionCallbackResult() => _permissionCallback.Result;

    public static void ResetPermissionCallbackResult() => _permissionCallback.Result = PermissionCallbackResult.None;

    /// <summary>The last answer of the user, kept until it is reset.</summary>
    public class PermissionCallback
    {
        public PermissionCallbackResult Result { get; set; }

        public void PermissionDeniedAndDontAskAgain(string permission) => Result = PermissionCallbackResult.PermissionDeniedAndDontAskAgain;

        public void PermissionGranted(string permission) => Result = PermissionCallbackResult.PermissionGranted;

        public void PermissionDenied(string permission) => Result = PermissionCallbackResult.PermissionDenied;
    }
}
