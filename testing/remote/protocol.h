// The protocol between a test and the remote control inside the program, over a local socket. Each
// request gets one reply, after the input of the previous request has been sent.
#pragma once

#include <QDataStream>
#include <QStringList>
#include <optional>

namespace orv::testing {

// The environment variable that names the socket.
inline constexpr char kRemoteSocketVariable[] = "ORV_REMOTE_SOCKET";

// The requests. The comments show their arguments, and the reply after the colon.
enum class Request {
  Press,          // keys, such as "Ctrl+P"
  Type,           // text
  Click,          // caption
  Close,          // the main window
  Titles,         // : the titles of the windows that take input
  Captions,       // : the captions in these windows
  ActiveLabel,    // : its file name and its layout as XML; not available during a print
  LongestFreeze,  // : milliseconds since the last such request
  RandomGesture,  // seed : the number of clicks and keys, and a description
  RandomLeave,    // seed : the same, for a gesture that helps to close the program
};

enum class Reply {
  Done,
  NotYet,  // the control that the request needs is not on the screen yet
  Fault,   // an error, with its description
};

template <typename Kind>
struct Message {
  Kind What;
  QStringList Texts;

  void WriteTo(QIODevice& socket) const {
    QDataStream stream(&socket);
    stream << What << Texts;
  }

  // Returns std::nullopt until the whole message has arrived.
  static std::optional<Message> ReadFrom(QIODevice& socket) {
    QDataStream stream(&socket);
    stream.startTransaction();
    Message message{};
    stream >> message.What >> message.Texts;
    return stream.commitTransaction() ? std::optional(message) : std::nullopt;
  }
};

}  // namespace orv::testing
