// Composes a page for a label program. In each stage the program asks which objects belong to it,
// announces each object before drawing it, and moves to the next stage.
#include <algorithm>
#include <cstring>
#include <vector>

#include "base/one_of.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/placement.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/label_program/handlers.h"
#include "driver/render/page/label_page.h"

namespace thermdrv {
namespace {

using enum PageStage;

// The types of objects in a label program. The kinds of variables share their numbering.
enum ObjectType : uint16_t {
  kStartAgain = 300,
  kText = 301,
  kBox = 302,
  kPicture = 303,
  kBarcode = 304,
  kLine = 305,
  kInverse = 306,
  kRasterText = 307,
  kStoredGraphic = 308,
  kOtherElement = 313,
  kEllipse = 314,
  kInverseWithFlag = 315,
};

// The objects of a type that a stage needs: those that change from label to label, the fixed ones,
// or all.
enum Subset : uint8_t { kChanging = 1, kFixed = 2, kAll = 3 };

using ObjectList = std::vector<std::pair<uint16_t, Subset>>;

ObjectList ListOf(std::initializer_list<int> types, Subset subset) {
  ObjectList list;
  for (const int type : types) list.emplace_back(type, subset);
  return list;
}

ObjectList ListPictures(Subset subset) {
  return ListOf({kPicture, kRasterText}, subset);
}

ObjectList ListElements(Subset subset) {
  ObjectList list =
      ListOf({kBox, kBarcode, kLine, kEllipse, kText, kStoredGraphic, kOtherElement}, subset);
  // Inverse areas invert everything below them, so they can never be part of an overlay.
  if (subset != kFixed) list.insert(list.end() - 1, {{kInverse, kAll}, {kInverseWithFlag, kAll}});
  return list;
}

// Lists the kinds of variables. `kinds` has a bit for each kind, like the model's SendVariables.
ObjectList ListVariableTypes(int32_t kinds) {
  ObjectList list;
  for (const VariableKind kind :
       {kInputVariable, kClockVariable, kPromptVariable, kCounterVariable, kConcatVariable}) {
    if (kinds & 1) list.emplace_back(kind, kChanging);
    kinds >>= 1;
  }
  return list;
}

ObjectList ObjectsOfRecall(PageStage stage) {
  constexpr int32_t kAllWithValues = 0xF;
  if (stage == RecallElements) return ListOf({kBarcode, kText}, kChanging);
  const bool wantsVariables = stage == CountingRecallVariables || stage == StoringRecallVariables;
  return ListVariableTypes(wantsVariables ? kAllWithValues : 0);
}

ObjectList ObjectsOfStage(DriverPdev& pdev) {
  if (IsRecallJob(pdev)) return ObjectsOfRecall(pdev.PageState);
  const bool hasTwoParts = IsOverlayPage(pdev) || ComposesEachPassAnew(pdev);
  const Subset first = hasTwoParts ? kFixed : kAll;
  switch (pdev.PageState) {
    case CountingVariables:
    case StoringVariables:
      return ListVariableTypes(pdev.Param("SendVariables"_param) | IsLabelProgramMode1Or4(pdev));
    case FixedRaster:
      return ListPictures(first);
    case FixedElements:
      return ListElements(first);
    case OutOfMemory:
      return hasTwoParts ? ListOf({kStartAgain}, kFixed) : ObjectList();
    case Raster:
      return hasTwoParts ? ListPictures(kChanging) : ObjectList();
    case Elements:
      return hasTwoParts ? ListElements(kChanging) : ObjectList();
    default:
      return {};
  }
}

// Updates LastFieldExtent, the edge of the object that the printer reaches last.
void ExtendLabel(DriverPdev& pdev, const Rect& r) {
  const Rect page = PageRect(pdev);
  const int32_t far[] = {page.Bottom - r.Top, r.Right, r.Bottom, page.Right - r.Left};
  const int32_t near[] = {page.Bottom - r.Bottom, r.Left, r.Top, page.Right - r.Right};
  const int32_t rotation = GetPageRotation(pdev);
  pdev.LastFieldExtent = pdev.Param("TopDown"_param)
                             ? std::max(pdev.LastFieldExtent, far[rotation])
                             : std::min(pdev.LastFieldExtent, near[rotation]);
}

// Reads the announcement of an object. The records of newer label programs are longer.
CurrentElement ReadAnnouncement(RecordView record) {
  CurrentElement element = {
      .ElementRect = {record.Short(8), record.Short(10), record.Short(12), record.Short(14)},
      .ElementId = record.Short(4),
      .ElementFont = record.Short(6),
      .ElementFirst = record.Short(2),
      .ElementKind = record.Short(18),
      .CountStep = record.Short(24),
      .CountNum = record.Short(26)};
  const int length = record.RecordLength();
  if (length >= 42) {
    element.DateTimeOffset1 = record.Short(36);
    element.DateTimeOffset2 = record.Short(38);
    element.DateTimeOffset3 = record.Short(40);
  }
  if (length >= 56) {
    const bool namesBytes = record.Short(50) != 0;
    element.RfidElementFormat = record.Short(46);
    element.RfidElementStartByte = namesBytes ? record.Short(48) : -1;
    element.RfidElementLen = namesBytes ? record.Short(50) : -1;
    element.RfidElementFieldType = record.Long(52);
  }
  if (length >= 110) {
    element.ColorPlane = record.Short(42);
    element.Side = record.Short(44);
  }
  return element;
}

// Whether the label program must draw the announced object now. The driver itself draws the
// simplest objects.
bool TakeObject(DriverPdev& pdev, int type) {
  if (!AcceptsElements(pdev)) return type == kPicture || type == kRasterText;
  if (type == kLine) AddPageElement(pdev, pdev.ElementRect, LineShape{});
  if (type == kInverse) AddPageElement(pdev, pdev.ElementRect, InverseShape{});
  return base::IsOneOf(type, kText, kBox, kBarcode, kStoredGraphic, kOtherElement, kEllipse,
                       kInverseWithFlag);
}

bool CountsVariables(const DriverPdev& pdev) {
  return pdev.PageState == CountingVariables || pdev.PageState == CountingRecallVariables;
}

bool StoresVariables(const DriverPdev& pdev) {
  return pdev.PageState == StoringVariables || pdev.PageState == StoringRecallVariables;
}

VariableDefinition ReadDefinition(RecordView record) {
  constexpr size_t kShortForm = 235;
  if (record.Word(0) >= sizeof(VariableDefinition)) return record.Get<VariableDefinition>(0);
  VariableDefinition definition{};
  std::memcpy(&definition, record.Span(0, kShortForm).data(), kShortForm);
  std::ranges::copy(definition.PrinterName, definition.AltPrinterName);
  return definition;
}

}  // namespace

// Without a record, moves the page to its next stage. With one, lists the objects that the current
// stage asks the program for, and returns the list's length.
int32_t EndLabelPage(DriverPdev& pdev, RecordView record) {
  constexpr int kEntrySize = 3;
  if (pdev.Writer.Failed()) return 0;
  if (!record.IsPresent()) {
    StepLabelPage(pdev);
    ResetCurrentElement(pdev);
  }
  const ObjectList objects = ObjectsOfStage(pdev);
  for (size_t i = 0; record.IsPresent() && i < objects.size(); ++i) {
    record.PutWord(kEntrySize * i, objects[i].first);
    record.Put<uint8_t>(kEntrySize * i + 2, objects[i].second);
  }
  return static_cast<int32_t>(objects.size());
}

int32_t AddShapeElement(DriverPdev& pdev, RecordView record) {
  CurrentElement element = ReadAnnouncement(record);
  const Rect& rect = element.ElementRect;
  if (rect != rect.Normalized()) return 0;
  ExtendLabel(pdev, rect);
  PutWords(record, 28, {rect.Left, rect.Top, rect.Right, rect.Bottom});
  const bool continues =
      element.ElementId == pdev.ElementId && element.ElementFont == pdev.ElementFont;
  element.ElementAux1 = continues ? pdev.ElementAux1 + 1 : 0;
  static_cast<CurrentElement&>(pdev) = element;
  return TakeObject(pdev, record.Short(16));
}

int32_t DefineVariable(DriverPdev& pdev, RecordView record) {
  if (StoresVariables(pdev)) return pdev.Variables.Define(ReadDefinition(record));
  if (CountsVariables(pdev)) pdev.Variables.Declare();
  return CountsVariables(pdev);
}

int32_t SetVariableData(DriverPdev& pdev, RecordView record) {
  if (!StoresVariables(pdev)) return CountsVariables(pdev);
  Variable* const variable = pdev.Variables.Find(record.Short(6));
  const size_t index = record.Word(8);
  if (!variable || index >= variable->Values.size()) return 0;
  variable->Values[index] = UpToNul(record.Bytes(12, record.Word(10)));
  return kEscapeDone;
}

}  // namespace thermdrv
