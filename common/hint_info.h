// The content of a rich hint, which shapes, controls and plug-ins fill and the host shows.
#pragma once

#include <QPoint>
#include <QString>
#include <QStringList>

namespace orv {

struct TzelHintInfo {
  QString Title;
  QStringList Notes;  // one entry for each line of the hint text
  bool ShowHelp = false;

  void Clear() { *this = {}; }
  // Returns whether there is nothing to show. This is also the case for a hint that only contains a
  // help topic.
  bool IsEmpty() const { return Title.isEmpty() && Notes.isEmpty(); }
};

// Implemented by controls and shapes that provide texts for the hint window.
class IzelOfficeHint {
 public:
  // `point` is in the pixels of the asking control's client area.
  virtual void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) = 0;

 protected:
  ~IzelOfficeHint() = default;
};

}  // namespace orv
