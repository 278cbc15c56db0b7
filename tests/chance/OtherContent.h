#pragma once
#include "engine/Std.h"

namespace chance {

// Content as another operator may bring it: controls, texts, rows of tables and pictures are missing by chance. Make it
// before the game reads anything. What a file lacks is printed as a step, so that it can be lacked again:
//   > lack 0 ui/ui_1024_768/Bag.xml 3 17      the file's elements with these numbers
//   > lack 0 ui/res/common/star01.png         the whole file
class OtherContent {
  public:
    explicit OtherContent(u32 seed);
    ~OtherContent();
    static bool IsWhole();
    static bool IsWhole(const std::string& layout);

  private:
    void _lack(const std::string& file, const std::vector<int>& elements);
    std::string m_folder;
};

}  // namespace chance
