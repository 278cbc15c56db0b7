#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct TypeResInfoBig;
struct T_AvatarFrameInfo;

enum E_AvatarTab : int { Avatar_Heads, Avatar_Frames, Avatar_Tabs };

// The heads and frames by which others know the user: those that he has, and what the others take.
class PlayerAvatarFrame : public FormBase {
  public:
    static inline Single<PlayerAvatarFrame> m_pThis;
    PlayerAvatarFrame() : FormBase("PlayerAvatarFrame.xml", Frame_Centred) {}
    void Show(bool animated) override { Show(Avatar_Heads, animated); }
    virtual void Show(E_AvatarTab tab, bool animated);
    void RefreshAvatar();  // he wears another one

  private:
    struct Entry {
        u16 id;
        bool isOwned;
        u32 endTime;  // by the server's clock; 0: it is his for good
        bool operator==(const Entry& other) const { return id == other.id; }
    };
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _onClickTabAvatars(D_Control* tab);
    std::vector<Entry> _prepareAvatarDatas() const;
    std::vector<Entry> _prepareAvatarFrameDatas() const;
    void _refreshListBox(bool keepsPlace = true);
    void _scrollTo(const Entry& entry);
    void _fillEntry(D_Canvas& cell, const Entry& entry);
    bool _clickEntry(D_Canvas& cell, const Entry& entry, int position);
    void _refreshRedTips();
    void _responseBuyAvatarFrame(u16 frame, u8 result);
    const Entry* _selected() const;

    void _fillSelectedInfos();
    void _describeHead(u16 hero, bool isOwned);
    void _describeFrame(const T_AvatarFrameInfo& frame);
    void _fillButtonPay(const T_AvatarFrameInfo& frame);
    void _onClickButtonChange();
    void _onClickButtonPay();

    E_AvatarTab m_tab = Avatar_Heads;
    D_ListBox_Binder<Entry> m_entries;
};
