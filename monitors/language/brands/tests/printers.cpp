#include "monitors/language/brands/tests/printers.h"

#include <algorithm>
#include "base/little_endian.h"

namespace vlm::testing {

Printer Answering(std::vector<std::pair<std::string, std::string>> script) {
  return [script, heard = std::string()](std::string_view received) mutable {
    std::string answer;
    for (const char byte : received) {
      heard += byte;
      for (const auto& [request, reply] : script)
        if (heard.ends_with(request)) answer += reply;
    }
    return answer;
  };
}

std::string CotPrinter::operator()(std::string_view received) {
  FInput += received;
  std::string answer;
  for (size_t size = 0; !FInput.empty() && size != FInput.size();) {
    size = FInput.size();
    answer += TakeCommand();
  }
  return answer;
}

std::string CotPrinter::TakeCommand() {
  const char kind = FInput[0];
  const size_t size = kind == 1   ? 6 + (FInput.size() < 6 ? 0 : base::LoadLe<uint32_t>(&FInput[2]))
                      : kind == 5 ? (FInput.starts_with("\005P") ? 8 : 2)
                                  : 1;
  if (FInput.size() < size) return "";
  const std::string command = FInput.substr(0, size);
  FInput.erase(0, size);
  if (command == "\005I") return Packet(IsXpp2 ? "ID1;NPrinter;X2;" : "ID1;NPrinter;");
  if (command == "\005S") return Packet("SC0");
  if (command == "\005B") return Packet("B" + std::to_string(BufferSize));
  if (kind == 0x19) FAwaitsClear = false;
  if (kind == 0x19) return "\x19" + Packet("SC0");
  if (FAwaitsClear || command.ends_with("~IGOFF;")) return "";
  if (kind == 1) {
    FPage += command.substr(6);
    PacketSizes.push_back(size);
    MostInWindow = std::max(MostInWindow, FWindow += size);
    if ((FTotal += size - 6) < FailsAfter) return "";
    FailsAfter = SIZE_MAX;
    FPage.clear();
    FWindow = 0;
    FAwaitsClear = IsXpp2;
    return Packet("SC4") + (IsXpp2 ? "" : Packet("SC0"));
  }
  FWindow = 0;
  if (kind == 0x17) return "\x17";
  Pages.push_back(std::exchange(FPage, {}));
  if (kind == 3) return "\006";
  return "\x17" + (ReportsPages ? Packet("P" + command.substr(2, 5)) : "");
}

namespace {

std::string MacsaResult(char command, uint16_t result) {
  return "\002\006"s + command + '\0' + Word(result, 4) + '\003';
}

}  // namespace

std::string MacsaPrinter::operator()(std::string_view received) {
  FInput += received;
  for (std::string answer;;) {
    const size_t size = FMissing > 0        ? std::min<size_t>(FMissing, 2048)
                        : FInput.size() < 2 ? 2
                                            : static_cast<uint8_t>(FInput[1]) + 3;
    if (FInput.size() < size) return answer;
    const std::string piece = FInput.substr(0, size);
    FInput.erase(0, size);
    if (FMissing > 0) {
      FMissing -= size;
      File += piece;
      Commands += 'd';
      answer += MacsaResult('\x81', 0);
    } else {
      answer += Obey(piece[2], piece.substr(3, size - 4));
    }
  }
}

std::string MacsaPrinter::Obey(char command, const std::string& body) {
  Commands += command == '\x81' ? 'e' : command;
  if (command == 'p' && body[0] == 1)
    return ("\002\004p\001" + std::string(42, '\0') + Selected + std::string(32, '\0'))
               .substr(0, 78) +
           '\003';
  if (command == 'p')
    return "\002\070p"s + std::string(26, '\0') + '\001' + std::string(28, '\0') + '\003';
  if (command == 'a') {
    FMissing = base::LoadLe<uint32_t>(&body[1]);
    Name = body.substr(9);
  }
  if (command == 'W') Selected = body.substr(1);
  if (command == 'a' || command == 'W') return "\002\002"s + command + "\0\003"s;
  if (command == '-') return MacsaResult(command, Alarms-- > 0 ? 0x0848 : 0xFFF1);
  return MacsaResult(command, command == '9' ? 0 : EndResult);
}

std::string Word(uint32_t value, size_t size) {
  char bytes[4];
  base::StoreLe<uint32_t>(bytes, value);
  return {bytes, size};
}

std::string Marker(char code, const std::string& payload) {
  return "\x1b##"s + code + Word(payload.size()) + payload;
}

std::string Header(bool waitsForPrinter, uint16_t firstOption, uint16_t secondOption) {
  std::string payload = Word(3) + std::string(64, '\0') + Word(waitsForPrinter);
  if (firstOption || secondOption)
    payload += std::string(1714 - 68, '\0') + Word(firstOption) + Word(secondOption) +
               std::string(6, '\0');
  return Marker(1, payload);
}

std::string Label(int labels, uint16_t rfidMask, const std::string& rfidTypes) {
  return Marker(3, Word(1, 4) + Word(labels, 4) + Word(rfidMask) + rfidTypes);
}

}  // namespace vlm::testing
