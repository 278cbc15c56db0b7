/*
 * Runs HTTP requests on one background thread through libcurl's multi interface and hands the
 * answers back to the main thread. send() wraps a request in a Transfer and puts it into
 * `started`; the thread moves it to `running`, lets libcurl drive it and then moves it to
 * `finished`, from where deliver() takes it to call `done`. A mutex guards the two outer lists,
 * and a wakeup cuts the thread's wait short. Transfers are made and destroyed outside the thread,
 * since they hold a counted reference to their request.
 */
#include "engine/Http.h"

#include <atomic>
#include <chrono>
#include <thread>

#include "engine/Curl.h"
#include "engine/Log.h"

using Clock = std::chrono::steady_clock;

namespace engine {

// onBody() holds the same mutex while it calls the chunk function, so this waits until a running
// call is over. The mutex is recursive, which lets the function replace itself.
void HttpRequest::setChunk(Chunk chunk) {
    std::lock_guard lock(m_mutex);
    m_chunk = std::move(chunk);
}

std::string WithoutQuery(const std::string& url) { return url.substr(0, url.find('?')); }

// The transfer's thread works on the response. It counts no references: those of the request belong to the main thread.
struct HttpClient::Transfer {
    HttpResponse response;
    CURL* easy = openTransfer();
    curl_slist* headers = nullptr;
    std::optional<Clock::time_point> waitingSince;  // set once the connection stands
    char error[CURL_ERROR_SIZE] = "";

    explicit Transfer(HttpRequest* request) {
        response.request = request;
        for (const std::string& line : request->headers) headers = curl_slist_append(headers, line.c_str());
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_URL, request->url.c_str());
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_ACCEPT_ENCODING, "");
        set(CURLOPT_HTTPHEADER, headers);
        set(CURLOPT_ERRORBUFFER, error);
        set(CURLOPT_CONNECTTIMEOUT, long(request->timeouts.connect));
        set(CURLOPT_PREREQFUNCTION, onConnected);
        set(CURLOPT_PREREQDATA, this);
        set(CURLOPT_HEADERFUNCTION, onHeader);
        set(CURLOPT_HEADERDATA, this);
        set(CURLOPT_WRITEFUNCTION, onBody);
        set(CURLOPT_WRITEDATA, this);
        // The offset counts bytes of the plain content. A null encoding keeps libcurl from asking
        // for a compressed answer, whose bytes wouldn't continue the part already there.
        if (request->startByte > 0) {
            set(CURLOPT_RESUME_FROM_LARGE, curl_off_t(request->startByte));
            set(CURLOPT_ACCEPT_ENCODING, static_cast<char*>(nullptr));
        }
    }
    // The handle still points to the header list, so the handle goes first.
    ~Transfer() {
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    // curl_easy_setopt() is variadic and converts nothing: numbers must arrive as long or
    // curl_off_t, hence the 1L and the casts above.
    template <class T>
    void set(CURLoption option, T value) {
        curl_easy_setopt(easy, option, value);
    }

    static int onConnected(void* self, char*, char*, int, int) {
        static_cast<Transfer*>(self)->waitingSince = Clock::now();
        return CURL_PREREQFUNC_OK;
    }

    static size_t onHeader(char* line, size_t, size_t length, void* self) {
        auto& transfer = *static_cast<Transfer*>(self);
        constexpr size_t MostHeaderBytes = 1 << 18;
        if (transfer.response.headers.size() + length > MostHeaderBytes) return 0;
        transfer.waitingSince = Clock::now();
        // Each answer in a chain of redirects begins with its own status line. After a 301 and a
        // 200, only the headers of the 200 are left.
        if (std::string_view(line, length).starts_with("HTTP/")) transfer.response.headers.clear();
        transfer.response.headers.append(line, length);
        return length;
    }

    static size_t onBody(char* data, size_t, size_t length, void* self) {
        auto& transfer = *static_cast<Transfer*>(self);
        transfer.waitingSince = Clock::now();
        HttpRequest& request = *transfer.response.request;
        // A return value other than `length` makes libcurl abort the transfer. With the default
        // limit, 1048576 bytes pass and one more fails.
        if (transfer.response.body.size() + length > request.mostBytes) return 0;
        transfer.response.body.append(data, length);
        std::lock_guard lock(request.m_mutex);
        // The copy keeps the function alive during the call, even if it replaces itself through
        // setChunk().
        if (auto chunk = request.m_chunk) chunk(request, transfer.response.body, length);
        return length;
    }

    bool isTimedOut() const {
        return waitingSince && Clock::now() - *waitingSince > std::chrono::seconds(response.request->timeouts.read);
    }

    void finish(CURLcode code) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = int(status);
        response.succeeded = code == CURLE_OK && status >= 200 && status < 300;
        if (code != CURLE_OK)
            response.error = *error ? error : curl_easy_strerror(code);
        else if (!response.succeeded)
            response.error = "status " + std::to_string(status);
    }
};

struct HttpClient::Impl {
    using Transfers = std::vector<std::unique_ptr<Transfer>>;
    CURLM* multi = curl_multi_init();
    std::mutex mutex;
    Transfers started, finished;  // guarded by the mutex
    Transfers running;            // only for the transfer's thread
    std::atomic<bool> stopping = false;
    // Declared last, because the thread starts at once and uses the members above.
    std::thread thread{[this] { run(); }};

    ~Impl() {
        stopping = true;
        // Without the wakeup, join() could wait for the rest of an idle poll of 60 seconds.
        curl_multi_wakeup(multi);
        thread.join();
        for (auto& transfer : running) curl_multi_remove_handle(multi, transfer->easy);
        running.clear();
        curl_multi_cleanup(multi);
    }

    void run() {
        while (!stopping) {
            takeStarted();
            int active = 0;
            curl_multi_perform(multi, &active);
            int left;
            while (CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // Counts down because finish() erases the entry: those that move up have been checked
            // already.
            for (size_t i = running.size(); i--;)
                if (running[i]->isTimedOut()) finish(running[i]->easy, CURLE_OPERATION_TIMEDOUT);
            // send() wakes an idle thread. While transfers run, 100 ms is the longest wait, so
            // that read timeouts are noticed on a silent connection too.
            curl_multi_poll(multi, nullptr, 0, running.empty() ? 60000 : 100, nullptr);
        }
    }

    void takeStarted() {
        std::lock_guard lock(mutex);
        for (auto& transfer : started) {
            // Handles are added here and not in send(), as a multi handle may serve one thread at
            // a time; curl_multi_wakeup() is the exception.
            curl_multi_add_handle(multi, transfer->easy);
            running.push_back(std::move(transfer));
        }
        started.clear();
    }

    void finish(CURL* easy, CURLcode code) {
        auto transfer = std::find_if(running.begin(), running.end(), [&](auto& t) { return t->easy == easy; });
        (*transfer)->finish(code);
        curl_multi_remove_handle(multi, easy);
        std::lock_guard lock(mutex);
        finished.push_back(std::move(*transfer));
        running.erase(transfer);
    }
};

HttpClient* HttpClient::instance() {
    static HttpClient client;
    return &client;
}

void HttpClient::send(HttpRequest* request) {
    if (!m_impl) m_impl = std::make_shared<Impl>();
    ++m_pending;
    auto transfer = std::make_unique<Transfer>(request);
    std::lock_guard lock(m_impl->mutex);
    m_impl->started.push_back(std::move(transfer));
    curl_multi_wakeup(m_impl->multi);
}

void HttpClient::deliver() {
    if (!m_impl) return;
    Impl::Transfers finished;
    {
        std::lock_guard lock(m_impl->mutex);
        // Swapping empties the shared list under the lock, and the `done` functions run without
        // it. They may call send(), which takes the same mutex.
        finished.swap(m_impl->finished);
    }
    // Lowered before the `done` functions run, so that a send() or stop() inside them leaves the
    // right count.
    m_pending -= int(finished.size());
    for (auto& transfer : finished) {
        HttpResponse& response = transfer->response;
        if (!response.succeeded)
            log("no answer from %s: %s", WithoutQuery(response.request->url).c_str(), response.error.c_str());
        if (response.request->done) response.request->done(response);
    }
}

void HttpClient::stop() {
    // Joins the thread and drops undelivered answers as well. The next send() makes a new Impl.
    m_impl.reset();
    m_pending = 0;
}

}  // namespace engine
