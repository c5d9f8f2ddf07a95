namespace Zor.Client;

public sealed partial class ZorClient
{
    const int WeakMachineCores = 2;

    // 0 or 1; negative until decided.
    int _weakMachine = -1, _softwareRenderer = -1;

    bool WeakMachine
    {
        get
        {
            if (_weakMachine < 0) _weakMachine = Environment.ProcessorCount <= WeakMachineCores ? 1 : 0;
            return _weakMachine == 1;
        }
    }

    bool SoftwareRenderer
    {
        get
        {
            if (_softwareRenderer < 0) _softwareRenderer = App.Arguments.Contains("-zor-software") ? 1 : 0;
            return _softwareRenderer == 1;
        }
    }
}
