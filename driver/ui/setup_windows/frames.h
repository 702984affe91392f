// The ways in which ESC commands are framed for different printers.
#pragma once

#include <string>

namespace thermui {

inline std::string Bracketed(const std::string& command) {
  return "\033A\033" + command + "\033Z";
}

// Returns a bracketed command between STX and ETX.
inline std::string Framed(const std::string& command) {
  return '\x02' + Bracketed(command) + '\x03';
}

inline std::string InLines(const std::string& command) {
  return "\033A\r\n\033" + command + "\r\n\033Z\r\n";
}

}  // namespace thermui
