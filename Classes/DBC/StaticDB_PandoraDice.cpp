#include "Classes/DBC/StaticDB_PandoraDice.h"

#include "Classes/DBC/Table.h"

constexpr int Suits = 3;  // the type of the group that lists them; the others list dice

static Table<&T_PandoraDice::Id> s_dice;
static DataFile _loadPandoraDice("kq_data/PandoraDice.xml", [](XmlRow root) {
    for (XmlRow group : root.begin())
        if (int(group("Type")) != Suits)
            for (XmlRow row : group) s_dice.addFirst(Read<T_PandoraDice>(row));
});

static Table<&T_PandoraStoreItem::ID> s_goods;
static DataFile _loadPandoraStore("kq_data/PandoraStore.xml", [](XmlRow root) {
    for (XmlRow shop : root.begin())
        for (XmlRow row : shop) s_goods.addFirst(Read<T_PandoraStoreItem>(row));
});

const T_PandoraDice* StaticDB::GetPandoraDice(int id) { return id ? _loadPandoraDice(s_dice)[id] : nullptr; }

const T_PandoraStoreItem* StaticDB::GetPandoraStoreItem(int id) { return _loadPandoraStore(s_goods)[u16(id)]; }
