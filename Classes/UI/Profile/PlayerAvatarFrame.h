#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct TypeResInfoBig;
struct T_AvatarFrameInfo;

enum E_AvatarTab : int { Avatar_Heads, Avatar_Frames, Avatar_Tabs };

// Chooses the player's head and frame, which other players see. It shows those that he has, and how to get the others.
class PlayerAvatarFrame : public FormBase {
  public:
    static inline Single<PlayerAvatarFrame> m_pThis;
    PlayerAvatarFrame() : FormBase("PlayerAvatarFrame.xml", Frame_Centred) {}
    void Show(bool animated) override { Show(Avatar_Heads, animated); }
    virtual void Show(E_AvatarTab tab, bool animated);
    void RefreshAvatar();  // after the player has chosen another head or frame

  private:
    struct Entry {
        u16 id;
        bool isOwned;
        u32 endTime;  // server time; 0: it never ends
        bool operator==(const Entry& other) const { return id == other.id; }
    };
    void _initUI() override;
    void _initData() override;
    void _onClickTabAvatars(D_Control* tab);
    std::vector<Entry> _prepareAvatarDatas() const;
    std::vector<Entry> _prepareAvatarFrameDatas() const;
    void _refreshListBox();
    void _outdate(E_AvatarTab list);
    void _scrollTo(const Entry& entry);
    D_ListBox_Binder<Entry>& _list() { return m_lists[size_t(m_tab)]; }
    void _fillEntry(D_Canvas& cell, const Entry& entry);
    bool _clickEntry(D_Canvas& cell, const Entry& entry, int position);
    void _refreshRedTips();
    void _responseBuyAvatarFrame(u16 frame, u8 result);
    const Entry* _selected();

    void _fillSelectedInfos();
    void _describeHead(u16 hero, bool isOwned);
    void _describeFrame(const T_AvatarFrameInfo& frame);
    void _fillButtonPay(const T_AvatarFrameInfo& frame);
    void _onClickButtonChange();
    void _onClickButtonPay();

    E_AvatarTab m_tab = Avatar_Heads;
    bool m_isFresh = true;  // opened by the player, not back from another screen
    std::array<D_ListBox_Binder<Entry>, Avatar_Tabs> m_lists;
};
