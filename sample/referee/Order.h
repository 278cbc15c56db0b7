// How a referee is asked for: the process that has loaded the game gets the files that he is to use, and forks him.
#pragma once
#include <sys/socket.h>

#include <cstring>
#include <optional>

namespace referee {

struct Order {
    pid_t group;       // of the processes that he ends with
    int line, errors;  // where he is asked and answers; where he complains
};

// Files go from one process to another beside a message.
struct Envelope {
    pid_t group = 0;
    int files[2] = {};
    iovec content{&group, sizeof group};
    alignas(cmsghdr) char beside[CMSG_SPACE(sizeof files)] = {};
    msghdr message{.msg_name = nullptr,
                   .msg_namelen = 0,
                   .msg_iov = &content,
                   .msg_iovlen = 1,
                   .msg_control = beside,
                   .msg_controllen = sizeof beside,
                   .msg_flags = 0};
};

inline bool send(int office, const Order& order) {
    Envelope envelope;
    envelope.group = order.group;
    cmsghdr* header = CMSG_FIRSTHDR(&envelope.message);
    header->cmsg_level = SOL_SOCKET;
    header->cmsg_type = SCM_RIGHTS;
    header->cmsg_len = CMSG_LEN(sizeof envelope.files);
    const int files[] = {order.line, order.errors};
    memcpy(CMSG_DATA(header), files, sizeof files);
    return sendmsg(office, &envelope.message, MSG_NOSIGNAL) > 0;
}

inline std::optional<Order> receive(int office) {  // nothing: nobody will ask any more
    Envelope envelope;
    if (recvmsg(office, &envelope.message, MSG_CMSG_CLOEXEC) <= 0) return {};
    const cmsghdr* header = CMSG_FIRSTHDR(&envelope.message);
    if (!header) return {};
    memcpy(envelope.files, CMSG_DATA(header), sizeof envelope.files);
    return Order{envelope.group, envelope.files[0], envelope.files[1]};
}

}  // namespace referee
