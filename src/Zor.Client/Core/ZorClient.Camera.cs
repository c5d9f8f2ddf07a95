/*
 * Hands out OrthoSizePc unchanged as the fitted size; nothing is computed here.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    float FittedOrthoSize() => OrthoSizePc;
}
