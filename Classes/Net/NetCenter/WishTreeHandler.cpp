#include "Classes/Net/NetCenter/WishTreeHandler.h"

#include "Classes/Net/Message.h"
void RequestWishTreeRefresh(int activity) { send<6158, 21>(put<20, u8>(activity)); }
