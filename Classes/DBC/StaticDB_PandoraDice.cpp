#include "Classes/DBC/StaticDB_PandoraDice.h"

#include "Classes/DBC/Table.h"

constexpr int Suits = 3;  // the type of the group that lists them; the others list dice

static Table<&T_PandoraDice::Id> s_dice;
static std::vector<T_PandoraSuit> s_suits;
static int s_guideDice = 0;
static DataFile _loadPandoraDice("kq_data/PandoraDice.xml", [](XmlRow root) {
    s_guideDice = root.begin()("Result")[1];
    for (XmlRow group : root.begin())
        for (XmlRow row : group)
            if (int(group("Type")) == Suits)
                s_suits.push_back(Read<T_PandoraSuit>(row));
            else
                s_dice.addFirst(Read<T_PandoraDice>(row));
});

static Table<&T_PandoraStoreItem::ID> s_goods;
static DataFile _loadPandoraStore("kq_data/PandoraStore.xml", [](XmlRow root) {
    for (XmlRow shop : root.begin())
        for (XmlRow row : shop) s_goods.addFirst(Read<T_PandoraStoreItem>(row));
});

const T_PandoraDice* StaticDB::GetPandoraDice(int id) { return id ? _loadPandoraDice(s_dice)[id] : nullptr; }
int StaticDB::GetPandoraGuideDice() { return _loadPandoraDice(s_guideDice); }
const std::vector<T_PandoraSuit>& StaticDB::GetPandoraSuits() { return _loadPandoraDice(s_suits); }

const T_PandoraStoreItem* StaticDB::GetPandoraStoreItem(int id) { return _loadPandoraStore(s_goods)[u16(id)]; }
