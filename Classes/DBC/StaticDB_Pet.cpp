#include "Classes/DBC/StaticDB_Pet.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

static Table<&T_PetInfo::Id> s_pets;
static DataFile _loadPetInfo("kq_data/Pet.xml", [](XmlRow root) {
    s_pets.read(root);
    for (auto& [id, pet] : s_pets) pet.hero = StaticDB::GetHeroInfo(id);
});

const T_PetInfo* StaticDB::GetPetInfo(u16 id) { return _loadPetInfo(s_pets)[id]; }
