/*
 * Keeps a first-in, first-out queue of at most 20 lines, dropping the oldest before a new one is
 * added.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const int MostSpeakerLines = 20;

    readonly List<string> _speakerQueue = [];
    string _speakerLine = "", _speakerDraft = "";

    void QueueSpeaker(string sender, string text)
    {
        if (_speakerQueue.Count == MostSpeakerLines) _speakerQueue.RemoveAt(0);
        _speakerQueue.Add(sender + ": " + text);
    }
}
