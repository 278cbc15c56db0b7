#pragma once
#include "Classes/Net/NetCenter/AcNoticeHandler.h"
#include "Classes/UI/Common/WebPictures.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "engine/Http.h"

// The lantern days: notices of the operators. A document on the web has the texts and names the pictures. Below the
// notice there may be a gift, or a button that leads elsewhere.
class ActivityExNoticeSubFrame : public ActivityExBaseSubFrame {
  public:
    static inline Single<ActivityExNoticeSubFrame> m_pThis;
    ActivityExNoticeSubFrame() : ActivityExBaseSubFrame("ActivityExNoticeSubFrame.xml", Frame_Centred) {}
    void RespAcInfo(const MSG_RESP_AC_INFO& info);
    void ClearData() { m_address.clear(); }  // the next notice is fetched again
    void Refresh(bool isLoaded) override;
    void Server_RespAcNotice(const MSG_RESP_AC_TAG_NOTICE* message);
    void Server_RespAcNotticeReward(const MSG_RESP_AC_NOTICE_GAIN* message);

  private:
    struct Notice {
        std::string title, text, picture;
    };
    void _initUI() override;
    void _documentArrived(engine::HttpResponse& response);
    void _drawWay();
    void _go();

    MSG_RESP_AC_TAG_NOTICE m_state{};
    std::string m_address;            // of the document that is shown or being fetched
    std::map<int, Notice> m_notices;  // by event
    engine::Ptr<WebPictures> m_pictures = engine::Ptr<WebPictures>::take(new WebPictures("ActivityEx"));
};
