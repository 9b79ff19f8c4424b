using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The sound device that MonoGame uses. MonoGame does not notice when it is disconnected.</summary>
static unsafe partial class SoundDevice
{
    const int Connected = 0x313;

    /// <summary>If the device was disconnected, switches to the system's current one. Returns true if it did so, which ends all sounds.</summary>
    public static bool Reopen()
    {
        var device = alcGetContextsDevice(alcGetCurrentContext());
        var isThere = 1;
        alcGetIntegerv(device, Connected, 1, &isThere);
        if (isThere != 0)
            return false;

        var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)alcGetProcAddress(device, "alcReopenDeviceSOFT");
        return reopen != null && reopen(device, 0, 0) != 0;
    }

    [LibraryImport("openal")]
    private static partial nint alcGetCurrentContext();

    [LibraryImport("openal")]
    private static partial nint alcGetContextsDevice(nint context);

    [LibraryImport("openal")]
    private static partial void alcGetIntegerv(nint device, int name, int size, int* values);

    [LibraryImport("openal", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint alcGetProcAddress(nint device, string name);
}
