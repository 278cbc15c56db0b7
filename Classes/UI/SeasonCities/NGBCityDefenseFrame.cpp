/*
 * Lets the player assign members to buildings and sends the result to the server when he leaves
 * and agrees to save. m_places is the one record of who defends what; both lists draw themselves
 * from it, so each change to it is followed by _refresh. m_selected holds the member waiting for a
 * building. The members arrive in parts, which m_incoming gathers until the last one has come.
 * Until saving, all choices exist only on this screen.
 */
#include "Classes/UI/SeasonCities/NGBCityDefenseFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/SeasonCities/NGBTeamInfoFrame.h"

void NGBCityDefenseFrame::_initUI() {
    m_members.Bind(this, "#CanvasBottom.ListPlayer", &NGBCityDefenseFrame::_fillMember);
    m_members.OnClick(this, &NGBCityDefenseFrame::_clickMember);
    m_members.SetIgnoreHighlightedClick(false);  // whoever has lost his place can be chosen at once
    for (int city = 0; city < Cities; ++city) {
        // The array counts from 0 and the layout from 1: m_cities[0] belongs to City1.
        auto& forts = m_cities[size_t(city)];
        forts.Bind(this, FormatText("#City%d.CityDefense", {city + 1}), &NGBCityDefenseFrame::_fillFort);
        forts.OnClick(this, &NGBCityDefenseFrame::_clickFort);
        forts.SetIgnoreHighlightedClick(false);  // some layouts light the building, and the next tap frees it
    }
    Click("#TopLeft.BtnClose", &NGBCityDefenseFrame::_askToLeave);
    Click("#CanvasBottom.BtnOne", &NGBCityDefenseFrame::_fastChoiceMember);
    Click("#CanvasBottom.BtnClear", &NGBCityDefenseFrame::_fastChoiceClear);
}

void NGBCityDefenseFrame::_initData() {
    // Parts left from an earlier visit would otherwise be mixed with the new answer.
    m_incoming.clear();
    m_places.clear();
    m_selected = -1;
    for (int city = 1; city <= Cities; ++city) {
        const std::vector<T_NGBFort>* known = StaticDB::GetNGBAMapInfo(city);
        std::vector<T_NGBFort> forts = known ? *known : std::vector<T_NGBFort>{};
        // Sorts by type and then by number: (2,5), (1,9), (1,3) become (1,3), (1,9), (2,5).
        std::ranges::sort(forts, {}, [](const T_NGBFort& fort) { return std::pair(fort.Type, fort.FortID); });
        m_cities[size_t(city) - 1].BindItemDatas(forts);
    }
    Listen(NGBMembersCame, &NGBCityDefenseFrame::_take);
    RequestMemberInfo();
}

// The strongest members come first.
void NGBCityDefenseFrame::_take(const MSG_RESP_NGB_MEMBER_INFO* part) {
    for (const NGBMemberInfo member : part->members()) m_incoming.push_back(member);
    if (!part->isLast) return;
    // The exchange also empties m_incoming, so the next answer starts from nothing.
    std::vector<NGBMemberInfo> members = std::exchange(m_incoming, {});
    // The negated power puts the largest first, and equal powers are ordered by the smaller user
    // number. Users 7, 8 and 3 with powers 500, 900 and 900 come out as 3, 8, 7.
    std::ranges::sort(members, {}, [](const NGBMemberInfo& one) { return std::pair(-i64{one.power}, i64{one.user}); });
    m_places.clear();
    m_selected = -1;
    for (const NGBMemberInfo& member : members)
        if (member.place) m_places[member.place] = member.user;
    // The places are filled before this, because drawing a member's cell looks up whether he has
    // one. The _refresh that follows redraws the buildings, which were bound before any member was
    // known.
    m_members.BindItemDatas(members);
    _refresh();
}

// Searches by value, since the map is keyed by building. A member has at most one place, so the
// first hit is the answer.
int NGBCityDefenseFrame::_placeOf(i64 user) const {
    const auto found = std::ranges::find_if(m_places, [=](const auto& place) { return place.second == user; });
    return found == m_places.end() ? 0 : found->first;
}

void NGBCityDefenseFrame::_refresh() {
    m_members.RefreshByBindedDatas(true);
    for (auto& city : m_cities) city.RefreshByBindedDatas(true);
    // The quick choice stays available while there are fewer occupied buildings than members.
    Enable("#CanvasBottom.BtnOne", int(m_places.size()) < m_members.Count());
}

static void fillPerson(D_Canvas& cell, const NGBMemberInfo& member) {
    cell.Text("LabelName", std::string_view(PlainText(TextOf(member.name))));
    cell.Text("LabelPower", "%d", i32(member.power));
    cell.Get<D_AvatarCanvas>("CanvasAvatar")->SetAvatar(member.head);
}

void NGBCityDefenseFrame::_fillMember(D_Canvas& cell, const NGBMemberInfo& member) {
    fillPerson(cell, member);
    cell.Visible("ImgHook", _placeOf(member.user));
    // The handler keeps copies of the number and the name, so it doesn't depend on the member's
    // record still being there at the time of the tap.
    cell.Click("ImageTeamInfo", [user = i64{member.user}, name = PlainText(TextOf(member.name))] {
        NGBTeamInfoFrame::m_pThis->Show(user, name);
    });
}

void NGBCityDefenseFrame::_fillFort(D_Canvas& cell, const T_NGBFort& fort) {
    const T_NGBBuildInfo* info = StaticDB::GetNGBBuildInfo(fort.FortID);
    if (!info) return;
    cell.TextId("LabelCityName", info->BuildingNameID);
    cell.Image("ImgIcon", fort.Type == NGB_Tower  ? "ui/res/NGB/tower1.png"
                          : fort.Type == NGB_Gate ? "ui/res/NGB/tower3_2.png"
                                                  : "ui/res/NGB/tower3_1.png");
    const auto place = m_places.find(fort.FortID);
    const auto& members = m_members.GetItems();
    // Finds the defender's record by his user number. If the list doesn't hold him, the building
    // is drawn as empty.
    const auto member = place == m_places.end()
                            ? members.end()
                            : std::ranges::find_if(members, [&](const auto& one) { return one.user == place->second; });
    const bool isHeld = member != members.end();
    cell.Visible({{"CanvasPlayer", isHeld}, {"ImgAdd", !isHeld}});
    if (isHeld) fillPerson(*cell.Get<D_Canvas>("CanvasPlayer"), *member);
}

// A tap on a member who has a place frees the place. The next tap selects him.
bool NGBCityDefenseFrame::_clickMember(D_Canvas&, const NGBMemberInfo& member, int index) {
    const int place = _placeOf(member.user);
    // Only a member without a place can be selected, which keeps anyone from getting two
    // buildings.
    m_selected = place ? -1 : index;
    if (place) {
        m_places.erase(place);
        _refresh();
    }
    return true;
}

bool NGBCityDefenseFrame::_clickFort(D_Canvas&, const T_NGBFort& fort) {
    // Whoever was here loses the place in any case. With a member selected, he moves in; without
    // one, the tap just frees the building.
    m_places.erase(fort.FortID);
    // The exchange uses up the selection, so the next building tapped doesn't get the same member.
    if (const int member = std::exchange(m_selected, -1); member >= 0 && member < m_members.Count())
        m_places[fort.FortID] = m_members.GetItemCellData(member).user;
    _refresh();
    return true;
}

// The strongest members get the buildings; members for whom no building is left stay free.
void NGBCityDefenseFrame::_fastChoiceMember() {
    m_places.clear();
    m_selected = -1;
    int place = 0;
    // The number goes up with each member, whether or not such a building exists. With buildings 1
    // to 20 and 25 members, the first 20 get places and the last 5 find none.
    for (const NGBMemberInfo& member : m_members.GetItems())
        if (StaticDB::GetNGBBuildInfo(++place)) m_places[place] = member.user;
    _refresh();
    // Must follow _refresh, which would enable the button again whenever members are left over, as
    // with 20 places and 25 members.
    Enable("#CanvasBottom.BtnOne", false);
}

void NGBCityDefenseFrame::_fastChoiceClear() {
    m_places.clear();
    m_selected = -1;
    _refresh();
}

void NGBCityDefenseFrame::_askToLeave() {
    constexpr int Save = 60324;
    // Either answer closes the screen; agreeing saves first.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Save, [this](bool isConfirmed, int) {
        if (isConfirmed) _saveMember();
        Close(true);
    });
}

bool NGBCityDefenseFrame::KeyBackClick() {
    _askToLeave();
    return true;
}

void NGBCityDefenseFrame::_saveMember() {
    constexpr int TooLate = 190141;
    // The phase can end while the screen is open, so it is checked at the moment of saving. The
    // player then gets a message and nothing is sent.
    if (Refuse(my<Player_NGB>()->GetNGBInfo().phase != NGB_Arrangement, TooLate)) return;
    // Before the members are there, their places aren't known, and saving would take them away.
    if (Awaited::IsAsked<MSG_RESP_NGB_MEMBER_INFO>()) return;
    MSG_REQUEST_NGB_MEMBER_PLACE request{};
    for (const auto& [place, user] : m_places) {
        if (request.count == MSG_REQUEST_NGB_MEMBER_PLACE::Room) break;
        request.users(request.count, user);
        // The count goes up only here, after the user was written, so that a user and his building
        // share one index.
        request.places(request.count++, u16(place));
    }
    if (request.count) RequestPlaceInfo(request);
}
