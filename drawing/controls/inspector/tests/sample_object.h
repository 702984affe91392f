// An object with properties of every kind, which counts how often they are written.
#pragma once

#include <QLocale>
#include <memory>

#include "drawing/properties/published_property.h"
#include "drawing/styles/shape_pen.h"

namespace orv::testing {

enum class TSide { Left, LeftTop, Right };
inline constexpr const char* kSides[] = {"Left", "LeftTop", "Right"};

struct TCrate : TPublisher {
  template <auto Field>
  auto Get() const {
    return this->*Field;
  }
  template <auto Field>
  void Set(decltype(std::declval<TCrate>().Get<Field>()) value) {
    ++Writes;
    this->*Field = value;
  }
  template <auto Field>
  static constexpr TPublishedProperty Line(const char* name, const char* type,
                                           const char* category = "",
                                           std::span<const char* const> members = {}) {
    return Publish<&TCrate::Get<Field>, &TCrate::Set<Field>>(name, type, category, members);
  }
  void SetName(const QString& value) {
    if (value == u"taken") throw std::runtime_error("The name is taken");
    Set<&TCrate::Name>(value);
  }
  TZWDeShapePen& GetPen() { return Pen; }
  TCrate* GetInner() { return Inner.get(); }

  const TPropertyTable& Published() const override {
    static constexpr TPublishedProperty kProperties[] = {
        Line<&TCrate::Width>("Width", "Single", "layout"),
        Line<&TCrate::Count>("Count", "Byte", "Barcode"),
        Line<&TCrate::Serial>("Serial", "UInt64", "Barcode"),
        Line<&TCrate::Open>("Open", "Boolean", "", kBooleanNames),
        Line<&TCrate::Handle>("Handle", "TSide", "", kSides),
        Line<&TCrate::Locks>("Locks", "TSides", "", kSides),
        Line<&TCrate::Color>("Color", "TColor"),
        Publish<&TCrate::Get<&TCrate::Name>, &TCrate::SetName>("Name", "string"),
        Publish<&TCrate::Get<&TCrate::Writes>>("Writes", "Integer"),
        Publish<&TCrate::GetPen>("Pen", "TZWDeShapePen"),
        Publish<&TCrate::GetInner>("Inner", "TCrate")};
    static constexpr TPropertyTable kTable{"TCrate", kProperties};
    return kTable;
  }

  float Width = 2.345f;
  uint8_t Count = 200;
  qulonglong Serial = 18'446'744'073'709'551'613u;
  bool Open = false;
  TSide Handle = TSide::Left;
  TSet<TSide> Locks{TSide::LeftTop, TSide::Right};
  TColor Color = clRed;
  QString Name = QStringLiteral("crate");
  int Writes = 0;
  TZWDeShapePen Pen;
  std::unique_ptr<TCrate> Inner;
};

// Sets the default locale to one of this language, and restores it at the end.
class TLocaleInUse {
 public:
  explicit TLocaleInUse(QLocale::Language language) { QLocale::setDefault(QLocale(language)); }
  ~TLocaleInUse() { QLocale::setDefault(FBefore); }

 private:
  QLocale FBefore;
};

}  // namespace orv::testing
