#include "Classes/Net/NetCenter/WishTreeHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Lottery/ActivityExWishTreeSubFrame.h"

void RequestWishTreeSelect(int activity, const std::vector<WishTreeWish>& wishes) {
    send<6154, 66>(put<16, u8>(activity), list<18, WishTreeWish, 12>(wishes).counted<17, u8>());
}
void RequestWishTreeGet(int activity) { send<6156, 27>(put<26, u8>(activity)); }
void RequestWishTreeRefresh(int activity) { send<6158, 21>(put<20, u8>(activity)); }

RESP(6152, WishTreeGroupInfo, ActivityExWishTreeSubFrame);
RESP(6153, WishTreeInfo, ActivityExWishTreeSubFrame);
RESP(6155, WishTreeSelect, ActivityExWishTreeSubFrame);
RESP(6157, WishTreeGet, ActivityExWishTreeSubFrame);
RESP(6159, WishTreeRefresh, ActivityExWishTreeSubFrame);
