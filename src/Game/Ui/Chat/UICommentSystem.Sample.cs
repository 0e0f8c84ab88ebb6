/*
 * Sets up a comment system for the preview and posts one comment into the still empty pool.
 */
namespace Vay;

public sealed partial class UICommentSystem
{
    [Sample("CommentSystem")]
    private static async Task Sample(Preview preview)
    {
        var comments = await preview.TemplateAsync<UICommentSystem>();
        comments.InitComment();
        comments.StartComment();
        comments.Post(preview.Get("comment", "What a night!"));
    }
}
