/*
 * Fills the shop's list with the buildings of one type, shows on each card whether it can be built
 * now, and starts the construction. The helpers at the top look up numbers and unmet conditions;
 * _isBuildable, the sorting, the card and the refusal combine them each in their own way, so a new
 * condition concerns several places. _show_Building collects and sorts m_buildings, after which a
 * row of the list and an index in m_buildings mean the same building. A tap goes through
 * _subListClick to _build, which asks _refuses first. Checking the number conditions also fills
 * m_related.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Shop/SceneSkinAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

namespace {

struct Numbers {  // numbers for one kind of building
    // Below allowed, another one fits now; at limit, the number is final. With 2 built, 2 allowed
    // and a limit of 4 the player has to wait, while 4 built of 4 can't grow any more.
    int built, allowed, limit;
};

// The first condition for building this that the city doesn't meet; null: none.
const BuildingLevel* MissingFor(int id) {
    // Level 1 stands for the construction itself. A building without data for that level also
    // yields null, so null doesn't prove that the id exists.
    const T_BuildLvlInfo* first = StaticDB::GetBuildLvlInfo(u16(id), 1);
    return first ? my<Player_BuildingRules>()->CheckBuildingDepend(first) : nullptr;
}

std::string NameOf(int id) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    return info ? GetTextInfo(info->NameId) : "";
}

Numbers Count(int id) {
    PlayerBase* player = GetMainPlayer();
    return {player->GetBuildingNumByID(u16(id)), player->GetBuildingMaxNumByID(u16(id)),
            player->GetBuildingLimitNumByID(u16(id))};
}

int CenterLevel() {
    const ::Building* center = GetMainPlayer()->GetCityCenter();
    // Without a centre the level is 0, so _refuses turns down whatever asks for level 1 or more.
    return center ? center->level : 0;
}

std::string CenterName() {
    const T_BuildInfo* center = StaticDB::GetCityCentreInfo();
    return center ? GetTextInfo(center->NameId) : "";
}

// The closed feature with which a building opens, if any.
GameFeatureType ClosedFeature(int id) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    // The subtypes in the table count only together with BuildingType_City. Callers use the result
    // as a truth value, which relies on Feature_None being zero.
    if (!info || info->Type != BuildingType_City) return Feature_None;
    constexpr std::pair<int, GameFeatureType> features[] = {
        {Building_Racing, Feature_Ladder}, {Building_HeroCamp, Feature_HeroCamp}, {Building_Pandora, Feature_FateDice}};
    for (const auto& [subType, feature] : features)
        if (info->SubType == subType && !Player_Power::m_pThis->IsFeatureOpen(feature)) return feature;
    return Feature_None;
}

bool NeedsSoulArms(int id) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    return info && info->Type == BuildingType_City && info->SubType == Building_SoulArms &&
           !Player_SoulArms::m_pThis->IsSoulArmsOpen();
}

// Packs have numbers like buildings, so the type decides.
bool sellsBuildings(int type) {
    // _subListClick draws the same line with its ID > 2. Both have to change together, or the tag
    // of a tapped item is taken for a building's id when it is an index of goods, or the reverse.
    constexpr i16 LastOfBuildings = 2;
    return std::ranges::any_of(ShopConfig::Get().classes, [=](const auto& entry) {
        return entry.first <= LastOfBuildings && std::ranges::count(entry.second.TyepList, type) > 0;
    });
}

}  // namespace

// ---- what can be built

// Further buildings of a kind may have conditions: a number of other buildings of some level. False: they aren't met.
bool ShopFrame::CheckBuildingNumLimit(int id, int next, std::string& reason) {
    // next is the ordinal of the building to come, so callers pass the number built plus one: with
    // 5 standing, the conditions stored under 6 are looked up. A number without an entry has no
    // conditions.
    constexpr int SixthPost = 34229;
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    if (!info) return true;
    const auto conditions = info->Condition.find(u16(next));
    if (conditions == info->Condition.end()) return true;
    for (const NumLimCondition& condition : conditions->second) {
        // Remembered for IsRelatedBuilding even if the condition is met. Conditions behind the
        // first unmet one aren't reached, and so aren't entered by this call.
        m_related.insert(condition.id);
        if (GetMainPlayer()->GetBuildingNumByIdLvl(condition.id, u8(condition.level)) >= condition.count) continue;
        // This is the one case with a text, and it is appended, so callers start with an empty
        // string. Otherwise reason stays as it was: the return value, not an empty reason, says
        // whether the conditions are met.
        if (info->Type == BuildingType_City && info->SubType == Building_HeroPost && next == 6)
            reason += GetTextInfo(SixthPost);
        return false;
    }
    return true;
}

bool ShopFrame::_isBuildable(int id) {
    // The tests stop at the first failure. A kind that has reached its allowed number therefore
    // doesn't get to CheckBuildingNumLimit and adds nothing to m_related here.
    const Numbers numbers = Count(id);
    std::string reason;
    return numbers.built < numbers.allowed && !MissingFor(id) && CheckBuildingNumLimit(id, numbers.built + 1, reason) &&
           !ClosedFeature(id) && !NeedsSoulArms(id);
}

void ShopFrame::RefreshBuildNum(bool quiet) {
    constexpr int LastOfCity = 3;
    m_newCountMap.clear();
    u32 total = 0;
    for (const auto& [number, type] : ShopConfig::Get().types) {
        if (number < Shop_Buildings || number > LastOfCity) continue;
        // Kinds are counted, not free places: a building with 1 built of 3 allowed adds one, not
        // two.
        const int count = int(std::ranges::count_if(type.IdList, [this](i32 id) { return _isBuildable(id); }));
        // Types with nothing to build get no entry, so a reader of the map has to expect a missing
        // key.
        if (count) m_newCountMap[number] = count;
        total += count;
    }
    if (IsShow()) _refreshCounts();
    NC::Notify(BuildableCountTold, total, quiet);
}

// ---- the list: buildings that can be built come first

bool ShopFrame::_isBefore(const Building& one, const Building& other) {
    // False sorts before true, so the groups are: room now, room but an unmet number condition, no
    // room for now, limit reached. For example 1 built, 2 allowed, limit 5 gives (false, false,
    // false) and comes before 2 built, 2 allowed, limit 5 with (false, true, false). The index
    // settles ties, which keeps the configured order within a group and makes the order strict, as
    // the sort requires.
    const auto rank = [this](const Building& building) {
        const Numbers numbers = Count(building.id);
        std::string reason;
        const bool isAllowed = numbers.built < numbers.allowed;
        return std::tuple(numbers.built >= numbers.limit, !isAllowed,
                          isAllowed && !CheckBuildingNumLimit(building.id, numbers.built + 1, reason), building.index);
    };
    return rank(one) < rank(other);
}

void ShopFrame::_show_Building() {
    constexpr int ManyRows = 23;  // longer lists are filled over several frames
    auto* list = Get<D_ListBox>("right_list");
    const T_ShopData* type = GetShopData(u8(m_shopType));
    if (!list || !type) return;
    // IdList and PayList run in parallel. goods points into the configuration, so the entries are
    // usable only as long as its PayList stays in place.
    for (int i = 0; i < int(type->IdList.size()); ++i) m_buildings.push_back({type->IdList[i], i, &type->PayList[i]});
    // Sorting has to be finished before the list is built, because _fillRows finds the building by
    // its row number.
    std::ranges::sort(m_buildings, [this](const Building& a, const Building& b) { return _isBefore(a, b); });
    const int rows = int(m_buildings.size());
    if (rows >= ManyRows) {
        list->Build(rows, {this, &ShopFrame::_fillRows});
    } else {
        list->Build(rows);
        _fillRows(0, rows);
    }
    // The order leaves out missing buildings, closed features and soul arms, so the first row
    // isn't necessarily one that can be built. The list is moved to the first that can; if there
    // is none, it stays at the top.
    const auto first =
        std::ranges::find_if(m_buildings, [this](const Building& building) { return _isBuildable(building.id); });
    const int row = first == m_buildings.end() ? 0 : int(first - m_buildings.begin());
    // For the last two rows the view is set to the third from the end. With 10 rows, row 9 leads
    // to row 7; with 2 rows, row 1 would give -1, which max turns into 0.
    if (row) list->AdjustViewAtIndex(row >= rows - 2 ? std::max(rows - 3, 0) : row);
}

void ShopFrame::_fillRows(int from, int to) {
    const auto* list = Get<D_ListBox>("right_list");
    // to is exclusive. Rows whose control or canvas doesn't exist are passed over.
    for (int row = from; row < to; ++row)
        if (auto* item = list->Data(row) ? list->Data(row)->Get<D_Canvas>("item") : nullptr)
            _initBuildItem(*item, m_buildings[row]);
}

void ShopFrame::_initBuildItem(D_Canvas& item, const Building& building) {
    constexpr Color White{255, 255, 255}, Brown{147, 113, 69}, Dull{93, 93, 93};
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(u16(building.id), 1);
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(building.id));
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(u16(building.id), 1);
    auto* card = item.Get<D_Canvas>("item_canvas");
    if (!card || !info || !level) return;
    // For buildings the tag is the id, whereas _initGoods stores an index into PayList.
    // _subListClick tells them apart by the class.
    item.setTag(building.id);
    item.OnClick([this](D_Control* item) { _subListClick(item); });
    item.TextId("name", info->NameId);
    item.Get<D_Label>("txt_info")->CreateScrollLabel("ScrollLabComment", &item);
    item.Visible({{"txt_info", false}, {"item_canvas", true}});
    // goods hide these controls in the same cards
    card->Visible({{"icon", true}, {"help", true}, {"time", true}, {"txt_time", true}, {"ico", true}});
    card->Get<D_Label>("txt_info")->SetColor(White);
    // The id is copied, because building refers to an element of m_buildings, which may be gone by
    // the time of the tap.
    card->Click("help", [this, &item, id = building.id] { _listInfoClick(&item, id); });
    card->Get("help")->SetTouchEnable(true);
    card->Image("icon", building.goods->Icon);

    const T_ItemInfo* paidWith = price.type == Pay_Item ? CItemMgr::GetItemDBInfo(u16(price.item)) : nullptr;
    if (paidWith)
        card->Image("ico", paidWith->icon.data());
    else
        card->Image("ico", price.type == Pay_Crystal  ? "ui/res/crystal.png.pvr.ccz"
                           : price.type == Pay_Credit ? "ui/res/cash_cangray.png"
                                                      : "ui/res/money.png.pvr.ccz");
    card->Text("txt_cost", "%d", price.amount);
    // Sign and amount have to be set before this, since the two are centred together.
    _placePrice(*card);
    u32 time = level->Upgrade_Time;
    // The privilege changes the time of all buildings except those for which IsConsortiaHomes
    // holds; these show the configured time.
    if (!StaticDB::IsConsortiaHomes(info->Type, info->SubType))
        time = StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, time);
    constexpr int AtOnce = 24;
    // A time of zero is replaced by a text instead of being formatted.
    card->Text("txt_time", time ? FormateTime(time, Time_Seconds, true) : GetTextInfo(AtOnce));

    const bool isAvailable = _showAvailability(*card, building);
    // Credit and items are compared here with what the player owns, in addition to the sign of
    // remain. With 30 credits, a price of 50 is too dear.
    const bool isDear = price.remain < 0 || (price.type == Pay_Credit && price.amount > GetMainPlayer()->GetCredit()) ||
                        (price.type == Pay_Item && price.amount > CItemMgr::m_pThis->GetItemNumByID(u16(price.item)));
    // A price counts as lacking only on a card that could be built; on a grey one the reason for
    // the refusal matters more than the money.
    ShowLacking(*card, "txt_cost", isAvailable && isDear, {.enough = {230, 230, 230}});
    _greyCard(item, !isAvailable);
    item.Get<D_Label>("txt_info")->SetColor(isAvailable ? Brown : Dull);
    for (const char* part : {"time", "help"}) card->Grey(part, !isAvailable);
    card->Visible("txt_info", !isAvailable);
}

bool ShopFrame::_showAvailability(D_Canvas& card, const Building& building) {
    constexpr int NeedsLevel = 1675, AllBuilt = 1651, AtLimit = 1652, NeedsSoulArmsText = 117710;
    const Numbers numbers = Count(building.id);
    std::string reason;
    bool isAvailable = true;
    // Each call overwrites the reason, so the last refusal is the one on the card. The order of
    // the checks below is thus their priority: number conditions replace the first finding, soul
    // arms replace those, and a closed feature replaces everything.
    const auto refuse = [&](int text, std::initializer_list<TextValue> values = {}) {
        isAvailable = false;
        reason = FormatText(GetTextInfo(text), values);
    };
    card.Visible("txt_num", numbers.allowed >= 1);
    // More may stand than are allowed at present; 3 built with 2 allowed is shown as 3/3, not 3/2.
    card.Text("txt_num", "%d/%d", numbers.built, std::max(numbers.built, numbers.allowed));
    const bool isAtLimit = numbers.allowed >= 1 && numbers.built >= numbers.limit;
    if (numbers.allowed < 1) {
        // Set here as well, because with a level of 0 there is no refuse call and the card has to
        // be unavailable without a text.
        isAvailable = false;
        if (const int level = my<Player_BuildingRules>()->GetLimitLvl(u16(building.id)))
            refuse(NeedsLevel, {CenterName(), level});
    } else if (numbers.built < numbers.allowed) {
        if (const BuildingLevel* missing = MissingFor(building.id))
            refuse(NeedsLevel, {NameOf(missing->id), missing->level});
    } else if (isAtLimit) {
        refuse(AtLimit);
    } else if (const int level = GetMainPlayer()->GetBuildingNextLevelByID(u16(building.id), numbers.built)) {
        // The level is that of the city centre at which the next one is allowed. Zero means that
        // there is no such level, which leads to the text below.
        refuse(NeedsLevel, {CenterName(), level});
    } else {
        refuse(AllBuilt);
    }
    // A string of its own, since CheckBuildingNumLimit appends and would otherwise add to the
    // reason found above.
    std::string condition;
    const bool isLimited = !CheckBuildingNumLimit(building.id, numbers.built + 1, condition);
    if (isLimited) {
        isAvailable = false;
        reason = condition;
    }
    // At the limit neither soul arms nor a closed feature is mentioned, as opening them wouldn't
    // allow another building.
    const bool needsSoulArms = !isAtLimit && NeedsSoulArms(building.id);
    if (needsSoulArms) refuse(NeedsSoulArmsText);
    const GameFeatureType feature = isAtLimit ? Feature_None : ClosedFeature(building.id);
    if (feature) refuse(Phrase::NeedsPower, {Player_Power::m_pThis->GetFeatureOpenBattlePower(feature)});
    if (isLimited || needsSoulArms || feature) card.Get<D_Label>("txt_info")->SetHorizontalAlignment(Text_Center);
    card.Text("txt_info", reason);
    return isAvailable;
}

// ---- taps

void ShopFrame::_subListClick(D_Control* control) {
    auto* item = dynamic_cast<D_Canvas*>(control);
    if (!item || !Get<D_ListBox>("right_list")->IsClicked()) return;
    if (m_shopType == Shop_SceneSkins) {
        // The skin's id is the tag here, and the shop makes way for the question about it.
        Close(false);
        return SceneSkinAlertFrame::m_pThis->Show(item->getTag());
    }
    if (_class() && _class()->ID > 2) return _buyGoods(item->getTag());
    // A card that shows its back is turned round again; it takes another tap to build.
    if (!item->Get("item_canvas")->isVisible()) return _listInfoClick(item, item->getTag());
    _build(item->getTag());
}

// The card turns; its back describes the building.
void ShopFrame::_listInfoClick(D_Canvas* item, int id) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    if (info) item->TextId("txt_info", info->TextId);
    // The width shrinks to nothing in 0.15 seconds, the sides are swapped while nothing is
    // visible, and the width grows back. The side is read at the swap and not at the tap, so the
    // swap goes by what is really shown then.
    item->runAction(act::sequence({act::scaleTo(0.15f, 0, 1), act::call([item] {
                                       const bool isFront = item->Get("item_canvas")->isVisible();
                                       item->Visible({{"item_canvas", !isFront}, {"txt_info", isFront}});
                                   }),
                                   act::scaleTo(0.15f, 1, 1)}));
}

bool ShopFrame::_refuses(int id) {
    constexpr int NeedsBuilding = 1609, AllBuilt = 1651, AtLimit = 1652, NeedsSoulArmsText = 117710;
    // Returns true so that a check can show its message and refuse in one statement.
    const auto say = [](const std::string& text) {
        MsgInfoFrame::m_pThis->ShowMsg(text);
        return true;
    };
    // in some languages the name comes before the level
    const auto needs = [&](const std::string& name, int level) {
        const bool nameFirst = g_Lang == Lang_German || g_Lang == Lang_Russian;
        const std::string text = GetTextInfo(NeedsBuilding);
        return say(nameFirst ? FormatText(text, {name, level}) : FormatText(text, {level, name}));
    };
    const Numbers numbers = Count(id);
    std::string reason;
    // The first obstacle found is the only one told, so the order decides what the player reads.
    // Unlike the card, this compares the centre's level itself.
    if (const int level = my<Player_BuildingRules>()->GetLimitLvl(u16(id)); CenterLevel() < level)
        return needs(CenterName(), level);
    if (!CheckBuildingNumLimit(id, numbers.built + 1, reason)) return say(reason);
    if (numbers.built >= numbers.allowed) return say(GetTextInfo(numbers.built < numbers.limit ? AllBuilt : AtLimit));
    if (const BuildingLevel* missing = MissingFor(id)) return needs(NameOf(missing->id), missing->level);
    // False, and thus permission, if no check has objected. Closed features aren't looked at here;
    // _build asks about them afterwards.
    return NeedsSoulArms(id) && say(GetTextInfo(NeedsSoulArmsText));
}

void ShopFrame::_build(int id) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(id));
    if (!info || _refuses(id)) return;
    const bool needsName =
        info->Type == BuildingType_City && (info->SubType == Building_Racing || info->SubType == Building_Alliance);
    if (needsName && !my<Player_Wealth>()->CheckName()) {
        m_closed = nullptr;  // the question for the name stays on top
        return _closeShop();
    }
    // This comes after the name check, so a player without a name is asked for that first.
    const GameFeatureType feature = ClosedFeature(id);
    if (feature && !Player_Power::m_pThis->CheckFeatureOpen(feature)) return;
    FrameManager::m_pThis->PopToMain();
    my<Player_Building>()->CreateBuilding(id);
    Close(false);
    DoCheckNotify(false);
}

// ---- a single building

bool ShopFrame::IsBuildingAt(int tab, int id) const {
    const T_PayDataClassify* group = _class();
    // The cast turns a negative tab into a huge number, so one comparison covers both ends.
    const bool isTab = group && size_t(tab) < group->TyepList.size();
    const T_ShopData* type = isTab ? GetShopData(u8(group->TyepList[size_t(tab)])) : nullptr;
    return type && sellsBuildings(type->Type) && std::ranges::count(type->IdList, id);
}

void ShopFrame::ShowBuildingGuide(int id, bool arrow) {
    constexpr u16 Arrow = 20103;
    for (const auto& [number, type] : ShopConfig::Get().types) {
        if (!sellsBuildings(number) || !std::ranges::count(type.IdList, id)) continue;
        Show(E_SHOPTYPE(number));
        // Show comes first, because the search relies on m_buildings being filled for this type.
        // The row is the place after sorting, not the one in IdList.
        const auto found = std::ranges::find(m_buildings, id, &Building::id);
        if (found == m_buildings.end()) return;
        auto* list = Get<D_ListBox>("right_list");
        const int row = int(found - m_buildings.begin());
        list->AdjustViewAtIndex(row);
        // At most one arrow exists at a time; while m_guideNode is set, a further call only moves
        // the list.
        if (!arrow || m_guideNode || !list->Data(row)) return;
        m_guideNode = NodeManager::GetInstance()->GetNode(Arrow, 1);
        if (!m_guideNode) return;
        m_guideNode->Play(0);
        m_guideNode->PlayWithoutMap();
        // Half the width and height put the arrow in the middle of the row, whose child it
        // becomes, so it scrolls along.
        m_guideNode->setPosition(list->Data(row)->_width() / 2, list->Data(row)->_height() / 2);
        list->Data(row)->addChild(m_guideNode);
        return;
    }
}
