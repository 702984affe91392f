#include "monitors/language/brands/tests/samples.h"

#include <tuple>

namespace vlm::testing {

std::string ZplReply(std::vector<size_t> flags) {
  std::string reply =
      "\002030,0,0,1245,000,0,0,0,000,0,0,0\003\r\n\002000,0,0,0,0,2,4,0,00000042,1,"
      "000\003\r\n\0021234,0\003\r\n";
  for (const size_t at : flags) reply[at] = '1';
  return reply;
}

std::string KioskReply(const std::string& errors, const std::string& warnings) {
  return "\002\r\n  PRINTER STATUS" + std::string(50, ' ') + "\r\n   ERRORS:   1 00000000 " +
         errors + "\r\n   WARNINGS: 1 00000000 " + warnings + "\r\n\003";
}

std::string EpsonReply(const std::string& error, const std::string& state,
                       const std::string& warning) {
  return "\002^S(SEA,E," + error + "\003\002^S(SEA,F,1A\003\002^S(SMA,S," + state +
         "\003\002^S(SPB,F,000000000000\003\002IQ,RH,RM,RL,NA\003\002MN,RN\003\002WN," + warning +
         "\003";
}

std::string SatoReply(char status) {
  return "\00201"s + status + "000000\003";
}
std::string PagoLine(const std::string& text) {
  return ("STA " + text + std::string(17, ' ')).substr(0, 17) + "\r\n";
}
std::string ReaJetBlock(int state, int group, int number) {
  return std::string(8, '\0') + Word(group, 4) + Word(number, 4) + Word(state, 4);
}
std::string VideojetMessage(const std::string& name) {
  // Exactly the 20 bytes that the header states.
  return "\001\034\034" + name + "\021\034\044payload.....";
}
std::string VideojetAnswer(char result) {
  return "\001\034\034Z"s + result + "0\034\034\002\003";
}

namespace {

const std::string kJob = Header() + Label() + "label" + kReport + kEnd;

// Creates the sample of a brand that requests the status at the job header and at each label
// record, and with `asksAtEnd` also at the end.
Sample Asking(const std::string& name, uint16_t code, const std::string& request,
              const std::string& reply, int32_t status, bool asksAtEnd = false) {
  return {name,
          code,
          kJob,
          Answering({{request, reply}}),
          request + request + "label" + (asksAtEnd ? request : ""),
          status};
}

Sample Mectec() {
  const auto padded = [](std::string text, size_t size) {
    return text.append(size - text.size(), '\0');
  };
  const auto text = [](const std::string& head, const std::string& data) {
    return head + " TEXT:" + data + "\0\r\n"s;
  };
  const std::string name(20, 'n'), counter(20, 'c');
  const std::string job =
      Header() + text("TEXT_CMD:" + name, "Hello") + text("COUNT_TEXT_CMD:" + counter, "\002013x") +
      "BARCODE_CMD:no data here\0\r\n"s + "BARCODE_CMD:Code DATA:4711\0\r\n"s +
      "DATETIME_TEXT_CMD:\002011d\0\r\n"s + "DATETIME_TEXT_CMD:\002010a\0\002010b\0"s +
      padded("GRAPHIC_CMD:Logo", 38) + "00003" + padded("", 7) + "\001\0\377\r\n"s +
      "QUANTITY:\00201B000005\0\r\n"s + kEnd;
  const std::vector<std::tuple<std::string, std::string, std::string>> frames = {
      {"\0020090C9\r", "09", "DA"},      {"\00200A" + name + "\nLogoD4\r", "0A", "E2"},
      {"\00200C0D3\r", "0C", "E4"},      {"\00200DHello\n0D2\r", "0D", "E5"},
      {"\00203BT2N0L025\r", "3B", "E6"}, {"\001\0\377"s + "00", "3B", "E6"},
      {"\00200BCode1D\r", "0B", "E3"},   {"\00200E471172\r", "0E", "E6"},
      {"\002011dF6\r", "11", "D3"},      {"\002010aF2\r", "10", "D2"},
      {"\002010bF3\r", "10", "D2"},      {"\002012" + counter + "4F\r", "12", "D4"},
      {"\002013x0C\r", "13", "D5"},      {"\00201B000005C8\r", "1B", "E4"}};
  std::string wire;
  std::vector<std::pair<std::string, std::string>> script;
  for (const auto& [frame, echo, sum] : frames) {
    wire += frame;
    script.emplace_back(frame, "\0020A" + echo + sum + "\r");
  }
  return {"Mectec", 20, job, Answering(script), wire, 0};
}

// The data of a command contains bytes that look like the start of a label. They must not cause a
// status request.
Sample Sato() {
  const std::string commands =
      "\033A1V100\033GB001001\033A\033A\033A\033A\033RK1,D02,\033A\033IT001,2,\033A\033DN0002,"
      "\033A\033BC0102002\033A\033Z\003";
  return {"SatoPlain",
          2,
          "\002\033A" + commands + "\033AH",
          Answering({{"\005", SatoReply('A')}}),
          "\005\002\033A" + commands + "\005\033AH",
          'A'};
}

}  // namespace

std::vector<Sample> Samples() {
  const std::string block = "\x1b##\x06", ink = "Ink status : 3 %\r\n",
                    reiner = "function(25,RMAPI_GetDeviceStatus,0,)";
  const std::string ready = Word(100, 4) + std::string(16, '\0'), ok = "^.2.40000002OK",
                    imaje = "!S1\r\n!S2\r\n!S4\r\n";
  const std::string messages =
      VideojetMessage("M5") + "text" + VideojetMessage("U3") + "\001\034\034U2\021";
  const std::string firmware = "! PROGRAM" + Label() + "\x1b##0";
  return {
      Asking("Avery", 18, "#!A1\r\n#!X0#G\r\n", "  S5007A01xM", 5007),
      Asking("Datamax", 14, "\001A\r\n", "NNNNYNNN\r", 7),
      Asking("IntermecIpl", 6, "\v\r\n", "\022", 17),
      Asking("IntermecESim", 3, "UN\r\n^ee\r\n", "\00600\r\n", 0),
      Asking("Zebra", 13, "~HS\r\n", ZplReply(), 0, true),
      Asking("SatoMarked", 1, "\005", SatoReply('G'), 'G'),
      Sato(),
      Mectec(),
      {"SatoMbi", 16, "\033AH\033Z" + kEnd,
       Answering({{"\005", SatoReply('A')}, {"\033Z", "\006"}}), "\005\033AH\033Z", 'A'},
      {"ZebraFirmware", 25, Header() + "a\x1b##0" + firmware, Answering({{"\x1bh", "\x10"}}),
       "\x1bha\x1b##" + firmware, 0},
      {"Imaje", 8, kJob, Answering({{"\r\n", "x00000001\r\n"}}), imaje + imaje + "label", 8},
      {"Epson", 32, kJob, Answering({{"QWN\r\n", EpsonReply("NE", "PR")}}),
       "~H(SEA,E\r\n~H(SEA,F\r\n~H(SMA,S\r\n~H(SPB,F\r\n~H(QIQ\r\n~H(QMN\r\n~H(QWN\r\nlabel", 1003},
      {"Domino", 17, kJob, Answering({{"\016", ink}, {"\0\025"s, "\0\0"s}, {"l\025", "\001\0"s}}),
       "\021\0\0\025\016label\025\016"s, 3, true},
      {"Kiaro", 29, kJob, Answering({}), "label", -1},
      {"Hitachi", 31, Header() + "one;" + block + "two;" + block, Answering({{";", "\006"}}),
       "one;two;", -1, true},
      {"Leib", 26, Header() + "one;" + block + kReport + kEnd, Answering({{";", "fine"}}), "one;",
       -1},
      {"Kortho", 27, kJob,
       Answering({{"_START", ok}, {"label", "^.2.40000016PRINT_COMPLETE"}, {"_COMPLETE", ok}}),
       "^R..S0000011BATCH_STARTlabel^R..S0000014BATCH_COMPLETE", 0, true},
      {"Markem", 21, "aSTART_FILE:<x a=':END'/>:END_FILEbSTART_FILE:<y/>:END_FILE",
       Answering({{"/>", "ok"}}), "a<x a=':END'/>b<y/>", 0},
      {"Pago", 28, kJob, Answering({{"STA ON\r\n", PagoLine("R")}}), "STA ON\r\nSTA ON\r\nlabel",
       32766},
      {"ReaJet", 37, kJob, Answering({{"label", ReaJetBlock(3)}}), "label", -10, true},
      {"Reiner", 36, kJob, Answering({{",)", ready}}), reiner + reiner + "label" + reiner, 100},
      {"Videojet", 39, Header() + messages,
       Answering({{".....", VideojetAnswer('1')}, {"U2\021", VideojetAnswer('1')}}), messages, -1,
       true},
      {"Macsa", 35, kJob, MacsaPrinter(),
       "\002\002p\0\003\002\024a\0\005\0\0\0\0\017\017\0label.xml\0\003label\002\006\201\0\0\0\0\0\003"s,
       1002, true},
      {"Cot", 33, kJob, CotPrinter(), "\005I\005S\005B\001D\005\0\0\0label\005P10001\004"s, 0, true,
       "\a"},
  };
}

}  // namespace vlm::testing
