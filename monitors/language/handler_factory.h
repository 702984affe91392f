// Creates the handler for a protocol. New brands are added here.
#pragma once

#include <memory>

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

std::unique_ptr<TPortHandlerClass> CreateHandler(Port& port, TwoWayProtocolCode code);

}  // namespace vlm
