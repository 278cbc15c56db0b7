/*
 * Asks for a rating and leads the player through question, answer and thanks in one window.
 * CheckShow decides whether to ask and whether the platform or this window does it. Each button
 * then moves the window to another view through _refreshRatingUI, and both _rate and _suggest open
 * a page, request the reward and end in a view with the rewards ticked off.
 */
#include "Classes/UI/System/AppRatingFrame.h"

#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "localdata/LocalFileManager.h"
#include "platform/PlatformImpl.h"
#include "platform/WebHost.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ResImage.h"

static const HomeNotice s_notice{HomeNotice::Rating, [] { return AppRatingFrame::m_pThis->CheckShow(); }};

bool AppRatingFrame::CheckShow() {
    constexpr int Level = 4;
    enum { ByPlatform = 1, Here = 2 };
    const Building* centre = GetMainPlayer()->GetCityCenter();
    // g_bShowGooglePraise is a number, not a flag: below 1 nobody is asked, 1 leaves it to the
    // platform and 2 opens this window.
    if (m_askedUser == GetUserId() || g_bShowGooglePraise < ByPlatform) return false;
    // The level must be exactly 4, so a player whose centre has already passed it isn't asked.
    if (my<Player_Role>()->GetRole().rated || !centre || centre->level != Level) return false;
    // Remembered before the file is read, so the file is loaded at most once in a row for the same
    // player. The returns above don't set it, so a centre that reaches the level later still
    // counts.
    m_askedUser = GetUserId();

    LocalFileManager* files = LocalFileManager::s_pInstance;
    const std::string key = "AppRating" + std::to_string(GetUserId());
    files->LoadCommonLoaclData();
    if (const std::string* known = files->GetCommonLocalData(key); known && *known == "1") return false;
    // Written before the window opens, so the player isn't asked again even if the game ends
    // before he answers.
    files->UpdateCommonLocalData(key, "1");
    if (g_bShowGooglePraise == Here) Show();
    if (g_bShowGooglePraise == ByPlatform) PlatformImpl::goAppRating();
    return true;
}

void AppRatingFrame::_initUI() {
    Click("#CloseBtn", [this] { Close(false); });
    Click("CanvasMain.UnLikeBtn", [this] { _refreshRatingUI(Rating_NotLiked); });
    Click("CanvasMain.LikeBtn", [this] { _refreshRatingUI(Rating_Liked); });
    Click("CanvasMain.RatingAppBtn", &AppRatingFrame::_rate);
    Click("CanvasMain.SuggestBtn", &AppRatingFrame::_suggest);
}

void AppRatingFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CanvasMain.UnLikeBtn.TxtLabel", 38893},
                                                     {"CanvasMain.LikeBtn.TxtLabel", 38892},
                                                     {"CanvasMain.SuggestBtn.TxtLabel", 38899},
                                                     {"CanvasMain.RatingAppBtn.TxtLabel", 38898}};
    for (const auto& [path, text] : Texts) TextId(path, text);
}

void AppRatingFrame::_initData() {
    const std::vector<TypeResInfoBig>& rewards = StaticDB::GetRatingRewards();
    ForEach("#ItemReward%d", 1, 2, [&](D_Canvas& cell, int n) {
        // The cells count from 1 and the rewards from 0. With a single reward, cell 1 shows
        // rewards[0] and cell 2 is hidden.
        cell.setVisible(size_t(n) <= rewards.size());
        if (size_t(n) <= rewards.size()) _fillReward(cell, rewards[n - 1]);
    });
    _refreshRatingUI(Rating_Question);
}

void AppRatingFrame::_fillReward(D_Canvas& cell, const TypeResInfoBig& reward) {
    using namespace GoodsKind;
    constexpr u16 Resources[] = {Money,      Crystal,     Honour, HeroClips, Merit,
                                 RedEssence, BlueEssence, 9,      Credit,    Reputation};
    const bool isItem = reward.kind == Item;
    // Hides the cell again for a kind that is neither an item nor in the list above. This must
    // follow the setVisible in _initData, which would otherwise undo it.
    cell.setVisible(isItem || std::ranges::count(Resources, reward.kind));
    cell.Visible({{"ImgRes", !isItem}, {"Item", isItem}});
    cell.Text("Num", "%d", reward.amount);
    // Resources end here. Only items get a picture from the item table and a tap that opens their
    // details.
    if (!isItem) return cell.Get<D_ResImage>("ImgRes")->SetResID(RewardTypeChangeResType(reward.kind));
    if (const T_ItemInfo* item = CItemMgr::GetItemDBInfo(reward.id)) cell.Image("Item", item->icon.data());
    cell.Click("Item", [this, id = reward.id] {
        SetPopFrame(ItemInfoPopFrame::m_pThis);
        ItemInfoPopFrame::m_pThis->Show(id, 0);
    });
}

void AppRatingFrame::_refreshRatingUI(E_RatingUIType view) {
    // Indexed by E_RatingUIType, so the order must match the enum: Rating_NotLiked is 2 and gives
    // 38896.
    constexpr int Texts[] = {38890, 38894, 38896, 38895, 38897};
    // Relies on Rating_Rated and Rating_Suggested being the last values of the enum.
    const bool asks = view == Rating_Question, isDone = view >= Rating_Rated;
    TextId("CanvasMain.LabContent", Texts[view]);
    Visible({{"CanvasMain.UnLikeBtn", asks},
             {"CanvasMain.LikeBtn", asks},
             {"CanvasMain.RatingAppBtn", view == Rating_Liked},
             {"CanvasMain.SuggestBtn", view == Rating_NotLiked},
             {"CanvasMain.ImgStar", !asks && !isDone}});
    ForEach("#ItemReward%d", 1, 2, [&](D_Canvas& cell, int) { cell.Visible("Hook", isDone); });
}

void AppRatingFrame::_rate() {
    PlatformImpl::goAppRating();
    // Requested as soon as the page has been opened, without waiting to learn whether the player
    // really rated.
    RequestAppRatingReward();
    _refreshRatingUI(Rating_Rated);
}

void AppRatingFrame::_suggest() {
    PlatformImpl* platform = PlatformImpl::getInstance();
    std::string page = platform->GetScoreURL() + "?game_id=" + std::to_string(g_GameID);
    // The key is added only for a page that IsPrivate accepts, and encoded to fit into the
    // address. It can start with "&" because game_id has already opened the query.
    if (IsPrivate(page)) page += "&signed_key=" + UrlEncodeKey(AuthManager::m_pThis->m_accessKey);
    platform->OpenGrowserSkip(page, false);
    RequestAppRatingReward();
    _refreshRatingUI(Rating_Suggested);
}
