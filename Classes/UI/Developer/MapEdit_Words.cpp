// What the editor says, also on a server whose text table has no words for it.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Developer/MapEdit.h"

// Keys are the numbers that GetTextInfo takes; _refreshMap, for one, asks with 977900 and tells
// with 984001. A new message needs its line here too, or it has no words where the table lacks
// them.
static const std::map<int, std::string> s_english{
    {977900, "What lies beyond this grid goes, and it isn't saved. Apply it?"},
    {977901, "The map of that name takes the place of yours, which isn't saved. Read it?"},
    {977902, "Leave the editor? Changes that aren't saved are lost."},
    {984001, "A grid has at least one cell, and cells have a width and a height."},
    {984002, "Empty cells are being filled with fields of level 1."},
    {984003, "There is no such land."},
    {984004, "A building needs nine free cells."},
    {984005, "Up to 15 letters, none of them a quote, &, <, >, / or |."},
    {984007, "There is no such sheet of pictures."},
    {984010, "A name has 1 to 18 letters, digits, _ or -."},
    {984011, "The map has been read."},
    {984012, "There is no map of that name, or it is damaged. Yours is still here."},
    {984013, "The map is saved."},
    {984014, "It could not be saved. Your map is still here: free some room, and try again."},
    {984015, "Another file of the game has that name."},
    {984016, "The nations' war takes place on 220 by 220 cells."},
};

// The table's words win, so the English ones appear only where it gives back an empty text.
std::string MapEdit::_words(int text) {
    const std::string words = GetTextInfo(u32(text));
    return words.empty() ? ValueOf(s_english, text) : words;
}

// The message frame must exist by now, since its m_pThis is used without a test.
void MapEdit::_tell(int text) { MsgInfoFrame::m_pThis->ShowMsg(_words(text)); }
