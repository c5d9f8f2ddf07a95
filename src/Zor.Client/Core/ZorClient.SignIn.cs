namespace Zor.Client;

public sealed partial class ZorClient
{
    void TickServerSelect()
    {
    }

    void TickLoginScreen()
    {
    }

    void TickRegisterScreen()
    {
    }

    void TickCreateScreen()
    {
    }

    void OpenServerSelect() => _flow.ToServerSelect();
}
