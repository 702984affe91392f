// A talk with the printer outside of jobs. A program may open a document for a series of them; some
// requests also do with an idle port and open one for themselves.
#pragma once

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

// Holds the port for one talk. False, with the last error set, when a job or another program has
// it.
class PortExchange {
 public:
  enum class Needs { OpenDocument, OpenDocumentOrIdlePort };
  PortExchange(Port& port, Needs needs);
  PortExchange(const PortExchange&) = delete;
  PortExchange& operator=(const PortExchange&) = delete;
  ~PortExchange();

  explicit operator bool() const { return FIsHeld; }

 private:
  Port& FPort;
  bool FIsHeld = false;
  bool FIsOwnDocument = false;
};

// These set the last error when they fail.
bool OpenExchangeDocument(Port& port);
bool CloseExchangeDocument(Port& port);

enum class ReplyMode { None, OneRead, AllThatComes };
// Sends the bytes. `returned` is the size of the reply, or without one the number of bytes sent.
bool PassThrough(TPortHandlerClass& handler, Port& port, PortExchange::Needs needs,
                 std::string_view bytes, ReplyMode mode, std::span<char> output, size_t& returned);

}  // namespace vlm
