/*
 * Tells None, Loading and Loaded apart; a missing object also ends as Loaded.
 */
namespace Vay.ZRNAvatar;

public enum LoadState
{
    None,
    Loading,
    Loaded,
}
