// What a test and the remote control inside the program say to each other, over a local socket.
// Each request gets one reply. A request waits until the input of the one before has been sent.
#pragma once

#include <QDataStream>
#include <QStringList>
#include <optional>

namespace orv::testing {

// The environment variable that names the socket.
inline constexpr char kRemoteSocketVariable[] = "ORV_REMOTE_SOCKET";

// The requests. Their arguments stand before the colon, and what they reply behind it.
enum class Request {
  Press,          // keys, such as "Ctrl+P"
  Type,           // text
  Click,          // caption
  Close,          // the main window
  Titles,         // : those of the windows that take input
  Captions,       // : those of these windows
  ActiveLabel,    // : its file name, and its layout as XML; not while it is being printed
  LongestFreeze,  // : milliseconds, since this was last asked
  RandomGesture,  // seed : how many clicks and keys it has, and its description
  RandomLeave,    // seed : the same, for a gesture that works towards the end of the program
};

enum class Reply {
  Done,
  NotYet,  // what the request needs is not on the screen
  Fault,   // with its description
};

template <typename Kind>
struct Message {
  Kind What;
  QStringList Texts;

  void WriteTo(QIODevice& socket) const {
    QDataStream stream(&socket);
    stream << What << Texts;
  }

  // Nothing until the whole message has arrived.
  static std::optional<Message> ReadFrom(QIODevice& socket) {
    QDataStream stream(&socket);
    stream.startTransaction();
    Message message{};
    stream >> message.What >> message.Texts;
    return stream.commitTransaction() ? std::optional(message) : std::nullopt;
  }
};

}  // namespace orv::testing
