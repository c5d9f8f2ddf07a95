/*
 * Keeps the pet records and fragment counts; FindPet searches by id and gives null when none
 * matches.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    readonly List<PetRecord> _pets = [];
    readonly Dictionary<byte, int> _fragmentCounts = [];

    PetRecord? FindPet(uint id) => _pets.Find(pet => pet.Id == id);

    void TickPetPanel()
    {
    }

    void ClearPets()
    {
        _pets.Clear();
        _fragmentCounts.Clear();
    }
}
