#include "driver/ui/setup_windows/test_labels.h"

#include "driver/ui/setup_windows/frames.h"

namespace thermui {

std::string FramedTestLabel(bool hasWideHead, bool isLongModel) {
  const std::string model = hasWideHead && isLongModel ? "CX400" : "CX200";
  const auto at = [&](const char* down) {
    return std::string("\033H") + (hasWideHead ? "0372" : "0242") + "\033V" + down + '\033';
  };
  return Framed("AR\033A3H0001V0001\033SP00\033#E2") +
         Framed("PS" + at("0060") + "B102080*" + model + '*' + at("0020") + "XSSATO " + model +
                " TEST PRINT" + at("0150") + "XS*" + model + '*' + at("0005") +
                "FW0202V0190H0330\033Q1");
}

std::string ShippingTestLabel() {
  return "! 0 100 550 1\n"
         "PITCH 200\n"
         "VARIABLE WIDTH 224\n"
         "STRING 9X12 10 10 FROM:\n"
         "STRING 9X12 10 28 SAMPLE TRADING COMPANY\n"
         "STRING 9X12 10 46 12 HARBOUR ROAD, BUILDING 4\n"
         "STRING 9X12 10 64 NORTHTOWN 10234\n"
         "STRING 12X16 10 100 SHIP TO:\n"
         "STRING 12X16 10 124 EXAMPLE STORES\n"
         "STRING 12X16 10 148 345 MARKET STREET, NO. 2\n"
         "STRING 12X16 10 172 SOUTHTOWN 56789\n"
         "STRING 9X12 10 215 ORDER NUMBER\n"
         "BARCODE CODE39 10 295 60 A1234567\n"
         "STRING 9X12 10 330 PART NUMBER\n"
         "BARCODE CODE39 10 410 60 P7654321\n"
         "STRING 9X12 10 445 QUANTITY\n"
         "BARCODE CODE39 10 510 45 Q24\n"
         "STRING 9X12 250 445 WEIGHT\n"
         "STRING 12X16 250 465 12.5 KG\n"
         "STRING 9X12 250 500 BOX 1 OF 1000\n"
         "INDEX\n"
         "END\n";
}

std::string ShortFormTestLabel() {
  return "cccccccccccccccccccccccccccccccccccccccc\n"
         "! 0 100 550 1\n"
         "P 200\n"
         "V D 0\n"
         "S 12X16 10 10 PRINT QUALITY TEST\n"
         "S 9X12 10 40 ABCDEFGHIJKLMNOPQRSTUVWXYZ\n"
         "S 9X12 10 58 abcdefghijklmnopqrstuvwxyz\n"
         "S 9X12 10 76 0123456789\n"
         "S 9X12 10 94 !#$%&()*+,-./:;<=>\n"
         "S 9X12 10 110 BARS ACROSS THE HEAD\n"
         "b CODE39 10 190 60 TEST4\n"
         "S 9X12 10 225 NARROW BARS\n"
         "b CODE39 10 305 60 0123456789\n"
         "S 9X12 10 340 BARS ALONG THE FEED\n"
         "br CODE39 330 360 60 TEST4\n"
         "S 9X12 10 470 EDGES MUST BE SHARP\n"
         "S 9X12 10 488 BLACK MUST BE EVEN\n"
         "S 9X12 10 520 END OF TEST\n"
         "E\n";
}

}  // namespace thermui
