#pragma once
void RequestWishTreeRefresh(int activity);
