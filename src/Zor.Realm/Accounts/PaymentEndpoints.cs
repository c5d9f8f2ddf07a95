using Microsoft.AspNetCore.Builder;

namespace Zor.Realm;

static class PaymentEndpoints
{
    public static void Map(WebApplication app, RealmState realm)
    {
    }
}
