/*
 * Lists the player's friends from a JSON file written by the platform, and lets him invite them
 * one by one. InitFriendData() only notes the path; LoadFrame() later reads the file once and
 * redraws. The tip button slides the panel in and out through DoExpand(), and m_isExpanded tells
 * which way it is going. Drawing is skipped unless the panel is shown and expanded.
 */
#include "Classes/UI/System/VkInvitesFrame.h"

#include <json/json.h>

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"
#include "engine/Files.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

constexpr int PageSize = 10;

void VkInvitesFrame::InitFriendData(const std::string& path) {
    m_file = path;
    // The list counts as new only if the window has been built; otherwise LoadFrame() passes over
    // it.
    m_isNew = GetRoot();
}

void VkInvitesFrame::_initUI() {
    Click("CanvasTip", &VkInvitesFrame::_tipBtnClick);
    auto& tab = *Get<D_Canvas>("CanvasMain.CanvasTab.CanvasTab_1");  // the only one
    tab.Visible("ImgSelected");
    tab.HideLeftovers({"Img"});
    tab.Get<D_Label>("Label")->SetColor({255, 255, 255});
    tab.Get("Label")->setPositionY(float(tab._height()) - GetFixedSize(70));
    Click("CanvasMain.CanvasPage.PageCanvs.PreCanvs", [this] { _turnPage(-1); });
    Click("CanvasMain.CanvasPage.PageCanvs.NextCanvs", [this] { _turnPage(1); });
    m_list.Bind(this, "CanvasMain.CanvasPage.FriendlList", &VkInvitesFrame::_fill);
}

void VkInvitesFrame::_setText() { TextId("CanvasMain.CanvasTab.CanvasTab_1.Label", 34290); }

// ---- sliding

void VkInvitesFrame::_initData() { GetRoot()->GetRoot()->setPositionX(D_UI::GetScreenSize().width); }

void VkInvitesFrame::_slideTo(float x) {
    engine::Node* panel = GetRoot()->GetRoot();
    // Also drops the closing step of a slide still under way. Otherwise a panel reopened halfway
    // would be closed at the end of the old slide.
    panel->stopAllActions();
    std::vector<engine::IntervalAction*> steps = {engine::act::moveTo(0.3f, {x, panel->getPositionY()})};
    // The window is closed only after it has slid out, so the movement can be seen.
    if (!m_isExpanded) steps.push_back(engine::act::call([this] { Close(true); }));
    panel->runAction(engine::act::sequence(steps));
}

void VkInvitesFrame::DoExpand(bool open) {
    const float edge = D_UI::GetScreenSize().width;
    // Asking for the present state again does nothing, so a slide isn't restarted.
    if (std::exchange(m_isExpanded, open) == open) return;
    if (!open) return _slideTo(edge);
    Show();
    if (!GetRoot()) return;
    const D_Control& panel = *Get("CanvasMain");
    const float seen = edge - float(D_UI::m_pThis->GetScreenOffsetR());
    // Puts the panel's right edge at the end of the usable screen. For a screen 1000 wide with an
    // offset of 40, and a panel at 20 that is 300 wide, the target is 960 - 20 - 300 = 640.
    _slideTo(float(int(seen - panel.getPositionX() - float(panel._width()))));
    ChatFrame::m_pThis->DoExpand(false, false, -1);
    NC::Notify(MainScreenControlsReset);
    _reflashList();
}

void VkInvitesFrame::Close(bool) {
    if (!IsShow()) return;
    BaseFrame::Close(false);
    // Needed when the window is closed other than by DoExpand(false); otherwise the next
    // DoExpand(true) would take it for open.
    m_isExpanded = false;
}

void VkInvitesFrame::_tipBtnClick() {
    // A list from another user is dropped, and being empty it makes the platform get asked again
    // below.
    if (!m_isExpanded && m_lastUser != GetUserId()) {
        m_friends.clear();
        m_page = 0;
    }
    if (!m_isExpanded && m_friends.empty()) PlatformImpl::VKInviteFriend();
    DoExpand(!m_isExpanded);
}

// ---- the platform's file

static std::vector<T_VK_UserInfo> readFriends(const std::string& text) {
    std::vector<T_VK_UserInfo> friends;
    Json::Value file;
    // A file that can't be parsed, or lacks the expected objects, gives an empty list.
    if (!CreateJsonValue(text, file) || !file.isObject() || !file["response"].isObject()) return friends;
    const auto textOf = [](const Json::Value& value) { return value.isString() ? value.asString() : ""; };
    for (const Json::Value& item : file["response"]["items"]) {
        // The id is what an invitation needs, and 0 marks the empty row, so an entry without a
        // whole number is left out.
        if (!item.isObject() || !item["id"].isInt()) continue;
        // Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole text is taken
        // as the name.
        const std::string photo = textOf(item["photo_100"]), name = photo.substr(photo.rfind('/') + 1);
        // Only a last part with a dot counts as a picture: "a/b.jpg" is kept, "a/b" becomes an
        // empty photo.
        const bool isFile = name.find('.') != name.npos;
        friends.push_back({item["id"].asInt(), textOf(item["first_name"]), textOf(item["last_name"]),
                           isFile ? photo : "", item["online"] == Json::Value(1)});
    }
    return friends;
}

void VkInvitesFrame::LoadFrame() {
    const engine::Files* files = engine::Files::instance();
    // Clears the mark, so each announced file is read once however often LoadFrame() runs.
    if (!std::exchange(m_isNew, false)) return;
    m_friends = files->exists(m_file) ? readFriends(files->read(m_file).value_or("")) : std::vector<T_VK_UserInfo>();
    m_page = 0;
    _reflashList();
}

// ---- the list

int VkInvitesFrame::_pageCount() const { return std::max(int(m_friends.size() + PageSize - 1) / PageSize, 1); }

void VkInvitesFrame::_turnPage(int by) {
    // Pages count from 0. 23 friends make (23 + 9) / 10 = 3 pages, so m_page stays within 0 to 2.
    // An empty list still has one page.
    if (m_page + by < 0 || m_page + by >= _pageCount()) return;
    m_page += by;
    _reflashList();
}

void VkInvitesFrame::_reflashList() {
    if (!IsShow() || !m_isExpanded) return;
    Text("CanvasMain.CanvasPage.PageCanvs.PageLabel", "%d/%d", m_page + 1, _pageCount());
    // Both bounds are held within the list. For 23 friends, the third page takes the entries from
    // 20 up to, but not including, 23.
    const size_t first = std::min<size_t>(m_page * PageSize, m_friends.size());
    const size_t last = std::min(first + PageSize, m_friends.size());
    std::vector<T_VK_UserInfo> page(m_friends.begin() + first, m_friends.begin() + last);
    if (!page.empty()) page.emplace_back();  // an empty row below the last one
    m_list.BindItemDatas(page);
}

void VkInvitesFrame::_fill(D_Canvas& cell, const T_VK_UserInfo& person) {
    // Id 0 belongs to the empty row, which takes up room but shows nothing.
    cell.setVisible(person.id);
    if (!person.id) return;
    cell.Text("FirstName", PlainText(person.firstName));
    cell.Text("LastName", PlainText(person.lastName));
    cell.TextId("InviteCanvs.Label", 36022);
    // The id is copied, because the reference to the person need not live until the tap.
    cell.Click("InviteCanvs", [id = person.id] { PlatformImpl::VKFriendInvited(id); });
    m_faces->Show(cell.Get<D_Image>("FaceCanvs.FaceImg"), person.photo);
}
