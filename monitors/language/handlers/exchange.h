// Exchanges data with a printer outside of jobs. A program may open a document for several
// exchanges. Some requests also work on an idle port, and open a document for themselves.
#pragma once

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

// Holds the port for one exchange. Converts to false, with the last error set, when a job or
// another program uses the port.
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

// Opens a document for a program's exchanges. Sets the last error on failure.
bool OpenExchangeDocument(Port& port);
// Closes the document that OpenExchangeDocument has opened. Sets the last error on failure.
bool CloseExchangeDocument(Port& port);

enum class ReplyMode { None, OneRead, AllThatComes };
// Sends the bytes and reads a reply as `mode` says. `returned` is the size of the reply, or without
// one the number of bytes sent.
bool PassThrough(TPortHandlerClass& handler, Port& port, PortExchange::Needs needs,
                 std::string_view bytes, ReplyMode mode, std::span<char> output, size_t& returned);

}  // namespace vlm
