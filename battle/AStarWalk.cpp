#include "battle/AStarWalk.h"

#include "engine/Log.h"

AStarWalk* AStarWalk::Instance() { return Unbuilt("AStarWalk::Instance"); }
void AStarWalk::setMapHandler(const u8*, int, int) { Unbuilt("AStarWalk::setMapHandler"); }
void AStarWalk::startSearch(const walkParam&, bool) { Unbuilt("AStarWalk::startSearch"); }
const std::vector<Kq_Point_>& AStarWalk::getPathList() {
    static std::vector<Kq_Point_> none{};
    Unbuilt("AStarWalk::getPathList");
    return none;
}
u32 AStarWalk::getFirstWall() const { return Unbuilt("AStarWalk::getFirstWall"); }
bool AStarWalk::isBlocked(int, int) const { return Unbuilt("AStarWalk::isBlocked"); }
bool AStarWalk::isWall(int, int) const { return Unbuilt("AStarWalk::isWall"); }
