#include "container/engine/file_system/content_copy.h"

#include "base/scope_guard.h"
#include "container/engine/error.h"

namespace orv {

int32_t TContentCopy::Run(const TDirectoryElement& source, TDirectoryElement& target) {
  target.FirstMapPageNo = -1;
  target.FileSize = 0;
  const auto report = [&](double percent) {
    if (OnProgress) OnProgress(percent);
  };
  report(0);
  TIntegerArray from;
  try {
    from = SourceMaps.DataPages(source);
  } catch (const ESFSError&) {
    return kMapNotRead;
  }
  from.resize(std::min<size_t>(from.size(), SourceMaps.GetCoverPageCount(source.FileSize)));
  const int64_t pageSize = SourceFile.PageDataSize();
  if (static_cast<int64_t>(from.size()) * pageSize < source.FileSize) return kMapNotRead;
  if (!TargetMaps.Grow(target, source.FileSize, 0, source.FileSize)) return TargetMaps.LastError();
  base::ScopeGuard giveBack([&] { TargetMaps.Discard(target); });

  const TIntegerArray to = TargetMaps.DataPages(target);
  std::vector<uint8_t> data(pageSize);
  constexpr size_t kPagesPerReport = 25;
  for (size_t i = 0; i < from.size(); ++i) {
    if (const int32_t error = CopyPage(from[i], to[i], data); error != kNoError) return error;
    if (i % kPagesPerReport == 0) report(100.0 * i / from.size());
  }
  giveBack.Dismiss();
  target.FileSize = source.FileSize;
  report(100);
  return kNoError;
}

int32_t TContentCopy::CopyPage(int32_t from, int32_t to, std::span<uint8_t> data) {
  TPageHeader header;
  if (!SourceFile.ReadPage(from, header, data, nullptr, !ChangesKey)) {
    if (!KeepsDamaged || SourceFile.LastError() != kWrongCheckValue) return kPageNotRead;
    if (ChangesKey && header.EncType != 0 && SourceFile.Cipher()) SourceFile.Cipher()->Decode(data);
  }
  if (ChangesKey) header.EncType = TargetFile.Header.EncMethod;
  return TargetFile.WritePage(to, header, data, nullptr, !ChangesKey) ? int32_t{kNoError}
                                                                      : TargetFile.LastError();
}

}  // namespace orv
