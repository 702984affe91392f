#include "host/progress/job_progress.h"

#include "host/progress/progress_form.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {
namespace {

void Start(QWidget& owner, TzelDriverStream& stream, bool isGenerating) {
  if (!stream.ShowProgress) return;
  if (!stream.Progress) stream.Progress = CreatePrintProgress(&owner, stream.Quantity);
  stream.Progress->SetIsDriver(isGenerating);
  if (stream.Document) stream.Progress->SetStatus(stream.Document->GetFilename());
}

void Advance(TzelDriverStream& stream, int max) {
  if (!stream.ShowProgress || !stream.Progress) return;
  stream.Progress->ShowProgress();
  stream.Progress->SetProgress(stream.CurrentLabel, max);
}

}  // namespace

void FollowJobProgress(QWidget& owner, const THostMessage& message) {
  auto* const stream = message.Object<TzelDriverStream>();
  if (!stream) return;
  switch (message.Number()) {
    case WM_GDIJOBSTART:
    case WM_QUILLANJOBSTART:
      return Start(owner, *stream, message.Number() == WM_QUILLANJOBSTART);
    case WM_GDIJOBPROGRESS:
      return Advance(*stream, stream->Quantity);
    case WM_QUILLANJOBPROGRESS:
      return Advance(*stream, message.Value());
    case WM_QUILLANSTREAMREADY:
    case WM_JOBEND:
      return stream->Progress.reset();
    default:
      return;
  }
}

}  // namespace orv
