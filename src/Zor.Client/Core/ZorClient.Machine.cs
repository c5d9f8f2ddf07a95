/*
 * Judges once per run how much drawing the machine can bear; both answers are worked out on first
 * use and kept in fields.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const int WeakMachineCores = 2;
    const int SoftwareVendor = 0x1414;

    static readonly string[] SoftwareNames = ["basic render", "warp", "llvmpipe", "swiftshader", "software"];

    // 0 or 1; negative until decided.
    int _weakMachine = -1, _softwareRenderer = -1;

    bool WeakMachine
    {
        get
        {
            // Two logical processors or fewer count as weak, so 2 gives 1 and 4 gives 0.
            if (_weakMachine < 0) _weakMachine = Environment.ProcessorCount <= WeakMachineCores ? 1 : 0;
            return _weakMachine == 1;
        }
    }

    /// <summary>The processor draws instead of a graphics card.</summary>
    bool SoftwareRenderer
    {
        get
        {
            // Returning early also keeps the log line below to one.
            if (_softwareRenderer >= 0) return _softwareRenderer == 1;
            var software = IsSoftware(App.GraphicsDevice, App.GraphicsVendor) || App.Arguments.Contains("-zor-software");
            _softwareRenderer = software ? 1 : 0;
            Log.Info($"[Zor] trình vẽ: {App.GraphicsDevice} (0x{App.GraphicsVendor:X4}){(software ? " — vẽ bằng phần mềm, hạ số khung" : "")}");
            return software;
        }
    }

    /// <summary>
    /// Either sign is enough; names match as parts in any case, so "LLVMpipe (256 bits)" counts.
    /// </summary>
    public static bool IsSoftware(string device, int vendor) =>
        vendor == SoftwareVendor || Array.Exists(SoftwareNames, name => device.Contains(name, StringComparison.OrdinalIgnoreCase));
}
