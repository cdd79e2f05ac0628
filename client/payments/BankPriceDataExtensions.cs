using Ostrel;
using Tarvex.Core;
using static Tarvex.Core.BankExtensions;

namespace Game;

/// <summary>How prices of the bank are written.</summary>
public static class BankPriceDataExtensions
{
    public readonly record struct PriceDescription(
        bool isPriceChachingsVisible, bool isPriceOldVisible, bool isPriceFreeVisible, bool isWatchAdVisible, string priceChachingsText,
        string priceOldText, string saleText, bool isSaleVisible);

    public static PriceDescription Describe(this BankPriceData price, ITarvexBankSpace bank)
    {
        var isOldVisible = price.oldPrice != price.actPrice;
        var isSale = price.bankInfoEntity.IsSale(bank);
        return new PriceDescription(
            isPriceChachingsVisible: price.isForChachings,
            isPriceOldVisible: isOldVisible,
            isPriceFreeVisible: price.isForFree,
            isWatchAdVisible: price.isForAd,
            priceChachingsText: price.isForChachings ? ((uint)price.actPrice).ToPooledString() : "",
            priceOldText: price.isForChachings && isOldVisible ? ((uint)price.oldPrice).ToPooledString() : "",
            saleText: isSale ? $"-{GetDiscount(price)}%" : "",
            isSaleVisible: isSale);
    }

    private static int GetDiscount(BankPriceData price)
    {
        // Dearer than before is no sale, whatever the data say.
        if (!price.isForChachings || price.oldPrice <= price.actPrice)
            return 0;

        // The small addition keeps whole numbers that the division leaves just below themselves.
        var percent = (1 - (float)price.actPrice / price.oldPrice) * 100;
        return (int)(percent + 0.01);
    }
}
