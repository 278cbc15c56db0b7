#pragma once

// A line of the chat strip on the main screen.
struct MAIN_CHAT_ITEM {};
