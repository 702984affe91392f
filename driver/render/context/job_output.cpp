#include "driver/render/context/job_output.h"

#include "base/crc.h"
#include "driver/render/context/job_kinds.h"

namespace thermdrv {

uint16_t PageChecksumWith(const DriverPdev& pdev, std::string_view bytes) {
  constexpr int32_t kChecksummedPages = 1020;
  return pdev.PrinterType() == kChecksummedPages
             ? base::Crc16Umts(pdev.PageChecksum, bytes.data(), bytes.size())
             : 0;
}

bool SpoolWrite(DriverPdev& pdev, std::string_view bytes, Markers markers) {
  pdev.PageChecksum = PageChecksumWith(pdev, bytes);
  return pdev.Writer.Write(
      bytes, markers == Markers::Escape && pdev.Param("BiDir"_param) && !pdev.LabelProgramJob);
}

bool WriteEscapeBytes(DriverPdev& pdev, std::string_view bytes) {
  return SpoolWrite(pdev, bytes, IsBidi(pdev) ? Markers::Escape : Markers::Keep);
}

}  // namespace thermdrv
