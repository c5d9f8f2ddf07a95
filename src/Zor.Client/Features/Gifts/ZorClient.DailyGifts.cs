namespace Zor.Client;

public sealed partial class ZorClient
{
    bool _attendanceReady, _onlineGiftReady;
    int _attendanceDay, _onlineGiftMinutes;
    double _dailyGiftBusyUntil;
}
