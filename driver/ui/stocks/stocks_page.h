// The page with the printer's stocks. They are stored when the user leaves it.
#pragma once

#include "driver/ui/frame/list_page.h"

namespace thermui {

// Stores the stocks if they were changed. Returns an error code.
uint32_t SaveModifiedStocks(PageData& data);

class StocksPage : public ListPage {
 public:
  explicit StocksPage(PageData& data) : ListPage(data, kStocksPage) {}

 private:
  void Apply() override { CheckStored(SaveModifiedStocks(Data())); }

  int Count() const override { return static_cast<int>(Model().Stocks.size()); }
  std::u16string NameOf(int index) const override;
  std::u16string DescriptionOf(int index) const override;
  bool OpensOnDoubleClick(int index) const override { return Fits(index); }
  bool Define(int index) override;
  void Remove(int index) override;

  bool Fits(int index) const;
  void ListChanged();
};

}  // namespace thermui
