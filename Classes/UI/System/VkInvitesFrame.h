#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/WebPictures.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_VK_UserInfo {
    int id = 0;
    std::string firstName, lastName, photo;
    bool online = false;
    bool operator==(const T_VK_UserInfo&) const = default;
};

// The player's friends in a social network, ten to a page, in a panel that slides in from the right.
class VkInvitesFrame : public BaseFrame {
  public:
    static inline Single<VkInvitesFrame> m_pThis;
    VkInvitesFrame() : BaseFrame("VkInvites.xml", Frame_Centred) {}
    void InitFriendData(const std::string& path);  // path: the file in which the platform has listed the friends
    void DoExpand(bool open);
    void Close(bool animated) override;
    void LoadFrame() override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _slideTo(float x);
    void _tipBtnClick();
    void _turnPage(int by);
    int _pageCount() const;
    void _reflashList();
    void _fill(D_Canvas& cell, const T_VK_UserInfo& person);

    bool m_isExpanded = false, m_isNew = false;
    int m_page = 0;
    std::string m_file;
    std::vector<T_VK_UserInfo> m_friends;
    engine::Ptr<WebPictures> m_faces = engine::Ptr<WebPictures>::take(new WebPictures("VK_Face"));
    D_ListBox_Binder<T_VK_UserInfo> m_list;
};
