#pragma once
#include "engine/Http.h"

// Fetches a file in the background and continues an earlier transfer of it. `done` is called on the main thread, after
// the file was closed; the owner must live until then. Null: the file can't be written. A part that can't be
// continued is removed, so that the next try gets the whole file. If the device is full, the player is told and the
// partial file is removed.
using Fetched = std::function<void(const engine::HttpResponse& response, bool isFull)>;
engine::Ptr<engine::HttpRequest> FetchFile(const std::string& url, const std::string& path, i64 size,
                                           engine::Ref* owner, Fetched done);

i64 SizeOfFile(const std::string& path);  // -1: the file doesn't exist
void ShowStorageFull();                   // shows an alert
